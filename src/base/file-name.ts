/** The last part of a path, whichever system wrote it. */
export function fileNameOf(path: string): string {
  return path.replace(/^.*[/\\]/, '');
}
