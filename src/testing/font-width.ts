import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { defaultPresetFont } from '../model/typographies/preset-fonts.ts';
import { createFolders } from '../platform/folders/folders.ts';
import { symbolFonts } from '../resources/fonts/bitmap/symbol-fonts.ts';
import { shippedFontPath } from '../resources/fonts/font-files.ts';

interface Font {
  readonly unitsPerEm: number;
  charToGlyphIndex(char: string): number;
  charToGlyph(char: string): { readonly advanceWidth: number };
}

// The reader that the converter of the fonts uses itself.
const ofConverter = createRequire(
  createRequire(import.meta.url).resolve('lv_font_conv/lib/convert.js'),
);
const { parse } = ofConverter('opentype.js') as { parse: (file: ArrayBuffer) => Font };

/** In pixels, of one line in a size of the font. */
export type TextWidth = (text: string, size: number) => number;

/** How wide LVGL draws texts with the default font and its symbols. */
export async function fontWidth(): Promise<TextWidth> {
  const path = shippedFontPath(createFolders(process.env, process.cwd()), defaultPresetFont);
  const symbols = await symbolFonts();
  const fonts = [readFileSync(path ?? ''), ...symbols.map(({ bytes }) => bytes)].map((bytes) =>
    parse(Uint8Array.from(bytes).buffer),
  );
  const shares = new Map<string, number>();
  const shareOf = (char: string) => {
    const font = fonts.find((each) => each.charToGlyphIndex(char) > 0);
    if (!font) throw new Error(`no glyph for ${char}`);
    return font.charToGlyph(char).advanceWidth / font.unitsPerEm;
  };
  return (text, size) =>
    [...text].reduce((width, char) => {
      const share = shares.get(char) ?? shareOf(char);
      shares.set(char, share);
      // LVGL rounds each letter.
      return width + Math.round(share * size);
    }, 0);
}
