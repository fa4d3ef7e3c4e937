/**
 * Has C code name images by their file where they aren't compiled in: `&img_logo` becomes
 * `"0:/image/logo.bin"`, and the declaration of img_logo goes.
 */
export function replaceFileImageReferences(
  content: string,
  /** By C symbol. */
  paths: ReadonlyMap<string, string>,
  quote: (path: string) => string,
): string {
  if (paths.size === 0) return content;
  return (
    content
      .replace(
        /^[ \t]*LV_(?:IMG|IMAGE)_DECLARE\((\w+)\);[ \t]*(?:\r?\n|$)/gm,
        (line, symbol: string) => (paths.has(symbol) ? '' : line),
      )
      // A text of the design may look like a reference.
      .replace(/"(?:\\.|[^"\\\n])*"|(?<!&)&(\w+)/g, (text, symbol?: string) => {
        const path = symbol && paths.get(symbol);
        return path === undefined ? text : quote(path);
      })
  );
}
