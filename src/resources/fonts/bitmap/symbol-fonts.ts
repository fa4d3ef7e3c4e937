import { readFile } from 'node:fs/promises';
import { packagedFile } from '../font-files.ts';
import { subsetFontBuffer } from '../font-subset.ts';
import newLineSymbol from './new-line-symbol.woff2?inline';

/** A font with some of the symbols that LVGL has names for. */
export interface SymbolFont {
  readonly chars: string;
  readonly bytes: Buffer;
}

/**
 * The fonts of LVGL's symbols. Made once: the converter doesn't read the format in which they come.
 */
export function symbolFonts(): Promise<readonly SymbolFont[]> {
  return (made ??= makeSymbolFonts());
}

let made: Promise<readonly SymbolFont[]> | undefined;

function makeSymbolFonts(): Promise<readonly SymbolFont[]> {
  const fonts = sources.map(async ({ codePoints, read }) => {
    const chars = codePoints.replace(/\s*(\w+)\s*/g, (_, code: string) =>
      String.fromCodePoint(Number.parseInt(code, 16)),
    );
    return { chars, bytes: await subsetFontBuffer(await read(), chars) };
  });
  return Promise.all(fonts);
}

const webFont = (name: string) =>
  readFile(packagedFile(`@fortawesome/fontawesome-free/webfonts/${name}.woff2`));

const sources = [
  {
    codePoints: `F001 F008 F00B F00C F00D F011 F013 F015 F019 F01C F021 F026 F027 F028 F03E F043
      F048 F04B F04C F04D F051 F052 F053 F054 F067 F068 F06E F070 F071 F074 F077 F078 F079 F07B
      F093 F095 F0C4 F0C5 F0C7 F0C9 F0E0 F0E7 F0EA F0F3 F11C F124 F15B F1EB F240 F241 F242 F243
      F244 F2ED F304 F55A F7C2`,
    read: () => webFont('fa-solid-900'),
  },
  // USB and Bluetooth
  { codePoints: 'F287 F293', read: () => webFont('fa-brands-400') },
  // Font Awesome's free fonts lack this one. It comes from LVGL's symbol font.
  {
    codePoints: 'F8A2',
    read: async () => Buffer.from(newLineSymbol.replace(/^.*,/, ''), 'base64'),
  },
];
