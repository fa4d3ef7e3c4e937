import {
  listOf,
  number,
  oneOf,
  record,
  required,
  text,
  type ValueOf,
  yesNo,
} from '../project/record-kinds.ts';
import { defaultPresetFont } from './preset-fonts.ts';

export type TypographyVariant = ValueOf<typeof typographyVariant>;

const typographyVariant = record({
  language: required(text, ''),
  /** A "preset:" font that the tool ships, or a font path of the project. */
  fontFile: required(text, defaultPresetFont),
  size: required(number, 14),
  /** Bits per pixel: 1, 2, 4 or 8. Absent means 4. */
  bpp: number,
  /** One character, a code point as 0x… or U+…, or empty for LVGL's own placeholder. */
  fallbackChar: text,
  wildcardChars: text,
  wildcardRanges: text,
  /** 'vector' is drawn from the font file at run time; absent means a converted bitmap font. */
  renderMode: oneOf('bitmap', 'vector'),
  /** The font file is a bitmap font already. */
  bitmapSource: oneOf('prebuilt'),
  vectorSource: oneOf('direct', 'file', 'virtual'),
  vectorEngine: text,
  vectorMedia: text,
  vectorPath: text,
  vectorMacro: text,
  vectorFullFont: yesNo,
});

/** A named text style. Style values point at it as "typo:" and its id. */
export type Typography = ValueOf<typeof typography>;

export const typography = record({
  id: required(text, ''),
  group: text,
  /** Exactly one has the empty language: it serves every language without its own. */
  variants: required(listOf(typographyVariant), []),
});
