/** Measures of a converted font, in px. */
export interface LineMetrics {
  readonly lineHeight: number;
  readonly baseLine: number;
}

/** Names a font at one size. */
export function fontMetricsKey(fontValue: string, size: number): string {
  return `${fontValue}::${size}`;
}

export function parseFontMetricsKey(key: string): { fontValue: string; size: number } {
  const at = key.lastIndexOf('::');
  return { fontValue: key.slice(0, at), size: Number(key.slice(at + 2)) };
}
