/** The last part of a path, whichever system wrote it. */
export function fileNameOf(path: string): string {
  return path.replace(/^.*[/\\]/s, '');
}

/** The name of a file without its extension. */
export function fileStemOf(path: string): string {
  return fileNameOf(path).replace(/\.[^.]*$/, '');
}
