/** A long text that stands on several lines of the source, as one line. */
export function oneLine(
  texts: TemplateStringsArray,
  ...values: readonly (string | number)[]
): string {
  return String.raw({ raw: texts }, ...values)
    .trim()
    .replace(/\s*\n\s*/g, ' ');
}
