/** The compilers that build a project can't read such a path. */
export function hasNonAsciiChars(text: string): boolean {
  return /[^\0-\x7f]/.test(text);
}
