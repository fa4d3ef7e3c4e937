import { defaultPresetFont } from './preset-fonts.ts';

// LVGL's own font, which has no letters but Latin ones without accents.

const builtinFont = 'preset:Montserrat-Medium.ttf';

/** The sizes in which every generated project can count on it. */
export const builtinFontSizes: readonly number[] = [8, 12, 14, 16, 20, 24, 32];

/** Whether a text has characters that this font lacks, such as umlauts or Chinese. */
export function exceedsBuiltinFont(text: string): boolean {
  return /[^\n\r\t -~°•\uf000-\uf8ff]/.test(text);
}

/** What a text gets that has a size and no font. */
export function fontOfSize(size: number, text: string): string {
  const isBuiltin = builtinFontSizes.includes(size) && !exceedsBuiltinFont(text);
  return isBuiltin ? builtinFont : defaultPresetFont;
}

/** The font size of a text on a canvas that has none of its own. */
export const canvasTextSize = 16;
