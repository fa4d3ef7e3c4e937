/** Whether the lines do anything. Of a missing font or image only a comment is left. */
export function hasStatements(lines: readonly string[]): boolean {
  return lines.some((line) => !line.startsWith('/*'));
}
