/** Measures of a font in the product, in px. */
export interface LineMetrics {
  readonly lineHeight: number;
  readonly baseLine: number;
}

/** A font as the product has it: one font file can be both at one size. */
export interface FontFace {
  readonly fontValue: string;
  /** Drawn by the product itself, which gives its lines another height than a converted font has. */
  readonly isVector?: boolean;
}

/** Names a font at one size. */
export function fontMetricsKey({ fontValue, isVector }: FontFace, size: number): string {
  return `${fontValue}::${size}${isVector ? vectorMark : ''}`;
}

export function parseFontMetricsKey(key: string): FontFace & { readonly size: number } {
  const isVector = key.endsWith(vectorMark);
  const font = isVector ? key.slice(0, -vectorMark.length) : key;
  const at = font.lastIndexOf('::');
  return { fontValue: font.slice(0, at), size: Number(font.slice(at + 2)), isVector };
}

const vectorMark = '::vector';
