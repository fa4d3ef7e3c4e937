// node scripts/font-data.mjs: reads the fonts that the tool ships, and writes down what the design
// kit has to know of them. Needed again when one of the fonts has changed.
import { readFileSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { runnerImport } from 'vite';

const require = createRequire(import.meta.resolve('lv_font_conv/lib/convert.js'));
const opentype = require('opentype.js');

const { module: files } = await runnerImport('./src/resources/fonts/font-files.ts');
const { module: folders } = await runnerImport('./src/platform/folders/folders.ts');
const { module: presets } = await runnerImport('./src/model/typographies/preset-fonts.ts');

const fontOf = (value) => {
  const path = files.shippedFontPath(folders.createFolders(process.env, process.cwd()), value);
  const { buffer, byteOffset, length } = readFileSync(path);
  return opentype.parse(buffer.slice(byteOffset, byteOffset + length));
};

// Arrows, technical signs, dingbats; pictographs.
const symbolBlocks = [
  [0x2190, 0x2bff],
  [0x1f000, 0x1faff],
];
// Latin, Greek, Cyrillic; punctuation, currencies, units.
const measuredBlocks = [
  [0x20, 0x17f],
  [0x370, 0x45f],
  [0x1e00, 0x1eff],
  [0x2010, 0x2122],
];

const codePoints = ([first, last]) => Array.from({ length: last - first + 1 }, (_, i) => first + i);
const hex = (codePoint) => `0x${codePoint.toString(16)}`;

function glyphRanges(font) {
  const ranges = [];
  for (const codePoint of symbolBlocks.flatMap(codePoints)) {
    if (font.charToGlyphIndex(String.fromCodePoint(codePoint)) === 0) continue;
    const last = ranges.at(-1);
    if (last && last[1] === codePoint - 1) last[1] = codePoint;
    else ranges.push([codePoint, codePoint]);
  }
  return ranges.map((range) => `[${range.map(hex).join(', ')}]`).join(', ');
}

function advances(font) {
  const lists = measuredBlocks.map((block) => {
    const widths = codePoints(block).map((codePoint) => {
      const char = String.fromCodePoint(codePoint);
      if (font.charToGlyphIndex(char) === 0) return 0;
      return Math.round((1000 * font.charToGlyph(char).advanceWidth) / font.unitsPerEm);
    });
    return `[${hex(block[0])}, [${widths.join(', ')}]]`;
  });
  return lists.join(',\n');
}

const ranges = presets.presetFonts.map(
  ({ value, fileName }) => `'${fileName}': [${glyphRanges(fontOf(value))}]`,
);
writeFileSync(
  'src/design-kit/text/shipped-fonts.ts',
  `// Written by scripts/font-data.mjs.

type Range = readonly [first: number, last: number];

/** Which arrows, signs and pictographs each font has, by its file name. */
export const builtinFontGlyphRanges: Readonly<Record<string, readonly Range[]>> = {
${ranges.join(',\n')}
};

/** How wide the letters of the default font are, in thousandths of its size: lists of characters. */
export const defaultFontAdvances: readonly (readonly [first: number, widths: readonly number[]])[] = [
${advances(fontOf(presets.defaultPresetFont))}
];
`,
);
