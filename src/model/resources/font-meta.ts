import {
  mapOf,
  number,
  oneOf,
  record,
  required,
  text,
  type ValueOf,
} from '../project/record-kinds.ts';

/** Where a font of the project came from. Kept beside the fonts. */
export type FontMeta = ValueOf<typeof fontMeta>;

const fontMeta = record({
  origin: required(oneOf('imported', 'system'), 'imported'),
  familyName: text,
  styleName: text,
  /** System fonts only. */
  sourcePath: text,
  /** Milliseconds since the epoch. */
  importedAt: required(number, 0),
});

/** By the font's path below assets/fonts. */
export type FontMetaMap = Readonly<Record<string, FontMeta>>;

/** Makes usable what a file holds. */
export const readStoredFontMeta = (stored: object): FontMetaMap =>
  mapOf(fontMeta)(stored, { count: 0 }) ?? {};
