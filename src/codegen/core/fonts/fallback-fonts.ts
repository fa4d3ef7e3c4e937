import type { FileMaker } from '../lvgl-target.ts';
import { coreFile } from '../templates/generated-files.ts';

/** Stands before a converted font and shows a character of the user's choice for missing ones. */
export interface FallbackFont {
  /** C symbols. */
  readonly name: string;
  readonly realName: string;
  /** The character, as a C number. */
  readonly codePoint: string;
  /** Of the real font, in pixels. */
  readonly lineHeight: number;
  readonly baseLine: number;
}

export const fallbackFontFiles: FileMaker = (build) =>
  build.fonts.fallbackFonts.map((font) =>
    coreFile(`generated/font/${font.name}.c`, 'fallbackFontC', { ...font }, build),
  );
