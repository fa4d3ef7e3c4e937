/** A named text style. Style values point at it as "typo:" and its id. */
export interface Typography {
  readonly id: string;
  readonly group?: string;
  /** Exactly one has the empty language: it serves every language without its own. */
  readonly variants: readonly TypographyVariant[];
}

export interface TypographyVariant {
  readonly language: string;
  /** A "preset:" font that the tool ships, or a font path of the project. */
  readonly fontFile: string;
  readonly size: number;
  /** Bits per pixel: 1, 2, 4 or 8. Absent means 4. */
  readonly bpp?: number;
  /** One character, a code point as 0x… or U+…, or empty for LVGL's own placeholder. */
  readonly fallbackChar?: string;
  readonly wildcardChars?: string;
  readonly wildcardRanges?: string;
  /** 'vector' is drawn from the font file at run time; absent is a converted bitmap font. */
  readonly renderMode?: 'vector';
  /** The font file is a bitmap font already. */
  readonly bitmapSource?: 'prebuilt';
  readonly vectorSource?: 'direct' | 'file' | 'virtual';
  readonly vectorEngine?: string;
  readonly vectorMedia?: string;
  readonly vectorPath?: string;
  readonly vectorMacro?: string;
  readonly vectorFullFont?: boolean;
}
