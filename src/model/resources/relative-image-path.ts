/** The path below assets/images, whatever form an older project has it in. */
export function relativeImagePath(text: string): string {
  return text
    .replaceAll('\\', '/')
    .replace(/^.*\/assets\/images\//i, '')
    .replace(/^(?:\.?\/)+/, '');
}
