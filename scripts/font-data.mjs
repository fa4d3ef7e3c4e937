// node scripts/font-data.mjs: reads the fonts that the tool ships, and writes down what the design
// kit has to know of them. Needed again when one of the fonts has changed.
import { readFileSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { createServer, createServerModuleRunner } from 'vite';

/**
 * Resolves from inside lv_font_conv, so this is the opentype.js which that package itself would
 * load, even when it isn't a direct dependency here.
 */
const require = createRequire(import.meta.resolve('lv_font_conv/lib/convert.js'));
const opentype = require('opentype.js');

/**
 * In middleware mode Vite opens no port of its own. It is only here to let the runner import the
 * TypeScript sources, whose paths start at the working directory.
 */
const server = await createServer({ configFile: false, server: { middlewareMode: true } });
const sources = createServerModuleRunner(server.environments.ssr);
const files = await sources.import('/src/resources/fonts/font-files.ts');
const { createFolders } = await sources.import('/src/platform/folders/folders.ts');
const presets = await sources.import('/src/model/typographies/preset-fonts.ts');
const { symbolFonts } = await sources.import('/src/resources/fonts/bitmap/symbol-fonts.ts');
const symbols = (await symbolFonts()).map(({ bytes }) => parse(bytes));
await server.close();

function parse({ buffer, byteOffset, length }) {
  // A Node Buffer may be a view into a larger shared ArrayBuffer. Without the offset and length,
  // the parser would start at bytes of something else.
  return opentype.parse(buffer.slice(byteOffset, byteOffset + length));
}

const folders = createFolders(process.env, process.cwd());
const fontOf = (value) => parse(readFileSync(files.shippedFontPath(folders, value)));

/**
 * Both ends are included: [0x21, 0x17f] gives 351 characters.
 */
const charsIn = ([first, last]) =>
  Array.from({ length: last - first + 1 }, (_, i) => String.fromCodePoint(first + i));

/** What fonts have between them, each character from the first that has it. */
function glyphWidths(fonts, isLeftOut = () => false) {
  // Runs of equal steps: widths 555, 555, 555, then two characters lacking, then 600 become "555x3
  // -x2 600". No character is named, so a reader has to count from 0x20.
  const steps = [];
  const add = (step) => {
    const last = steps.at(-1);
    if (last?.step === step) last.times++;
    else steps.push({ step, times: 1 });
  };
  for (const char of charsIn([0x20, 0x2ffff])) {
    // Glyph 0 stands for a missing character. The order of the fonts matters, as the first one
    // that has the character gives its width.
    const font = !isLeftOut(char) && fonts.find((each) => each.charToGlyphIndex(char) > 0);
    // From the font's own units to thousandths: 1139 of 2048 become 556.
    const width = font && (1000 * font.charToGlyph(char).advanceWidth) / font.unitsPerEm;
    add(font ? Math.round(width) : '-');
  }
  // Gaps in between must stay, or all later characters would move. Only the one at the end can go,
  // and as equal steps are merged, it is a single entry.
  if (steps.at(-1).step === '-') steps.pop();
  return steps.map(({ step, times }) => (times > 1 ? `${step}x${times}` : step));
}

// Latin, Greek, Cyrillic; punctuation, currencies, units. No blank, which parts the rows.
const kernedBlocks = [
  [0x21, 0x17f],
  [0x370, 0x45f],
  [0x2010, 0x2122],
];

/** A row for all letters that keep the same distances, with the letters behind them. */
function kerning(font) {
  const chars = kernedBlocks.flatMap(charsIn).filter((char) => font.charToGlyphIndex(char) > 0);
  const distance = (left, right) =>
    font.getKerningValue(font.charToGlyph(left), font.charToGlyph(right));
  // Only letters that move behind at least one other are worth a column.
  const kerned = chars.filter((right) => chars.some((left) => distance(left, right) !== 0));
  // The key is the whole column of distances, one for each left letter, so letters share a group
  // only when they agree behind all of them.
  const alike = lettersBy(kerned, (right) => chars.map((left) => distance(left, right)).join());
  // One letter speaks for its group, which keeps the rows short. Whoever reads them needs `alike`
  // to find the others.
  const rights = [...alike.values()].map(([first]) => first);
  // Grouped twice: inside, the right letters by distance, with zeros dropped; outside, the left
  // letters by the finished text. If T and V both stand at -40 behind L, its row is "L -40:TV".
  // Distances are written in the font's units, without scaling.
  const rows = lettersBy(chars, (left) =>
    [...lettersBy(rights, (right) => distance(left, right))]
      .filter(([value]) => value !== 0)
      .map(([value, letters]) => `${value}:${letters}`)
      .join(' '),
  );
  // Letters that move nothing behind them all have the empty text as their key.
  rows.delete('');
  return {
    alike: [...alike.values()].filter((letters) => [...letters].length > 1),
    rows: [...rows].map(([distances, letters]) => `${letters} ${distances}`),
  };
}

/** How far letters reach above and below the line they stand on: a row for all that do alike. */
function glyphHeights(font) {
  const chars = kernedBlocks.flatMap(charsIn).filter((char) => font.charToGlyphIndex(char) > 0);
  // Rounding to fiftieths and doubling gives even hundredths, so more letters fall into one row:
  // 714 of 1000 units are 35.7 fiftieths, which become 36 and then 72.
  const inFiftieths = (units) => 2 * Math.round((50 * units) / font.unitsPerEm);
  const rows = lettersBy(chars, (char) => {
    // Heights count upwards from the line, so y1 is negative for letters that reach below it, and
    // its sign is turned: -205 of 1000 units become 20.
    const { y1, y2 } = font.charToGlyph(char).getBoundingBox();
    // Nothing depends on how small a letter is.
    return `${Math.max(50, inFiftieths(y2))} ${Math.max(0, inFiftieths(-y1))}`;
  });
  return [...rows].map(([heights, letters]) => `${heights} ${letters}`);
}

/**
 * Takes a string or an array of letters. Keys keep their type, which the comparison with the
 * number 0 in `kerning` relies on, and groups stay in the order of their first letter.
 */
function lettersBy(letters, keyOf) {
  const groups = new Map();
  for (const letter of letters) {
    const key = keyOf(letter);
    groups.set(key, (groups.get(key) ?? '') + letter);
  }
  return groups;
}

/**
 * Breaks at blanks into lines of up to 98 characters. A longer word stays whole on a longer line.
 */
const wrapped = (words) =>
  words
    .join(' ')
    .replace(/(.{1,98})( |$)/g, '$1\n')
    .trim();
/**
 * Letters and kerning rows can contain backslashes, backticks and dollar signs, which would
 * otherwise end the template literal or change its text.
 */
const literal = (text) => `\`${text.replace(/[\\`$]/g, '\\$&')}\``;

const defaultFont = fontOf(presets.defaultPresetFont);
const isInDefault = (char) => defaultFont.charToGlyphIndex(char) > 0;
const widths = [...presets.presetFonts, presets.koreanFont].map((preset) => {
  // The rest of it is never shown, and would take 40 KB.
  const isLeftOut = preset === presets.koreanFont ? isInDefault : undefined;
  // Characters left out are written as lacking, "-", just like those that the font doesn't have.
  const steps = glyphWidths([fontOf(preset.value)], isLeftOut);
  return `  '${preset.fileName}': ${literal(wrapped(steps))}`;
});
const heights = presets.presetFonts.map(
  ({ value, fileName }) => `  '${fileName}': ${literal(glyphHeights(fontOf(value)).join('\n'))}`,
);
const lines = presets.presetFonts.map(({ value, fileName }) => {
  const { unitsPerEm, tables } = fontOf(value);
  const { ascender, descender, lineGap } = tables.hhea;
  // The descender is negative below the line, so subtracting it adds its depth to the gap: with
  // 2048 units, ascender 1900, descender -500 and gap 100 give 928 above and 293 below.
  const [above, below] = [ascender, lineGap - descender].map((units) =>
    Math.round((1000 * units) / unitsPerEm),
  );
  return `  '${fileName}': { above: ${above}, below: ${below} }`;
});
const { alike, rows } = kerning(defaultFont);
// Replaces the file as a whole, and only after all figures are worked out. The path is relative,
// so the script has to start in the repository's root.
writeFileSync(
  'src/design-kit/text/shipped-fonts.ts',
  `// Written by scripts/font-data.mjs.

/**
 * Which characters each font has, by its file name, and how wide they are in thousandths of its
 * size, from the blank on. "555x3" are three in a row, "-x3" three that it lacks.
 */
export const shippedFontGlyphs: Readonly<Record<string, string>> = {
${widths.join(',\n')},
};

/** LVGL's symbols, which the fonts get beside their own characters. */
export const symbolGlyphs = ${literal(wrapped(glyphWidths(symbols)))};

/**
 * How far letters reach above the line that they stand on, and below it, in hundredths of the
 * font's size.
 */
export const letterHeights: Readonly<Record<string, string>> = {
${heights.join(',\n')},
};

/** The room for a line where LVGL draws it from the font's file, in thousandths of its size. */
export const vectorLines: Readonly<Record<string, { above: number; below: number }>> = {
${lines.join(',\n')},
};

/** In the default font: letters that stand alike behind others. Below only the first is named. */
export const alikeLetters = ${literal(wrapped(alike))};

/** Letters of the default font, and how far the next one is moved, in thousandths of its size. */
export const letterDistances = ${literal(rows.join('\n'))};
`,
);
