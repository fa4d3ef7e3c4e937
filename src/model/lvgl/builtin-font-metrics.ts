/** Measures of a font at one size, in px. */
export interface FontMetrics {
  /** The mean advance width of a glyph. */
  readonly avgAdvance: number;
  readonly baseLine: number;
  readonly lineHeight: number;
}

/** LVGL's built-in font by its size. */
export const builtinFontMetrics: Readonly<Record<number, FontMetrics>> = {
  8: { avgAdvance: 4.6737, baseLine: 2, lineHeight: 10 },
  12: { avgAdvance: 6.9158, baseLine: 3, lineHeight: 15 },
  14: { avgAdvance: 8.1263, baseLine: 3, lineHeight: 16 },
  16: { avgAdvance: 9.2421, baseLine: 3, lineHeight: 18 },
  18: { avgAdvance: 10.3474, baseLine: 4, lineHeight: 21 },
  20: { avgAdvance: 11.5684, baseLine: 4, lineHeight: 22 },
  22: { avgAdvance: 12.7368, baseLine: 4, lineHeight: 24 },
  24: { avgAdvance: 13.7684, baseLine: 5, lineHeight: 27 },
  26: { avgAdvance: 15.0526, baseLine: 5, lineHeight: 29 },
  28: { avgAdvance: 16.1368, baseLine: 5, lineHeight: 30 },
  36: { avgAdvance: 20.7895, baseLine: 7, lineHeight: 40 },
  48: { avgAdvance: 27.7579, baseLine: 9, lineHeight: 52 },
};
