/** Names files in a line of the log. */
export function formatFileList(files: readonly string[]): string {
  const shown = files.slice(0, 8).join(', ');
  return files.length > 8 ? `${shown}, … (+${files.length - 8})` : shown;
}
