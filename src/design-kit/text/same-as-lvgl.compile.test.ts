/*
 * Compiles LVGL's own font and text sources with gcc and compares what they measure with what the
 * design kit reckons. The preset fonts are converted once, for a made-up project that shows all
 * the texts in each of them, and a small C program is generated beside them. That program is built
 * and run for each LVGL version, and prints rows of numbers. The same rows are worked out here, so
 * fonts, texts and rooms must be walked in the same order on both sides. Widths and line counts
 * have to match exactly, heights to within a pixel.
 */
import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { expect } from 'vitest';
import { toCStringLiteral } from '../../codegen/core/c/c-text.ts';
import { lvglVersions } from '../../model/lvgl/versions.ts';
import { presetFonts } from '../../model/typographies/preset-fonts.ts';
import { toTypographyRef } from '../../model/typographies/typography-ref.ts';
import { createFolders } from '../../platform/folders/folders.ts';
import { lvglSourceDir } from '../../platform/folders/lvgl-folders.ts';
import { lvglFlags, testWithGcc } from '../../testing/compile-c.ts';
import { convertedFonts } from '../../testing/converted-fonts.ts';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { writeFiles } from '../../testing/write-files.ts';
import { lineReach } from './letter-heights.ts';
import { countLines, widthInFont } from './text-size.ts';

/**
 * All of them joined also become the text of each label, so a letter added here gets into the
 * converted fonts without further steps.
 */
const texts = [
  'Frost alarm',
  '\uF240 87%',
  '\uF015 Home \uF1EB \uF293',
  'AVATAR Type To WAVE, r. y "f"',
  'mmmm WWWW iiii llll',
  '-12.8 kWh (21.5 °C) & 1.234,56 €',
  'Geräteinstellungen zurücksetzen und bestätigen',
  'Été à la plage, niño',
  'Donaudampfschifffahrtsgesellschaft',
  'home-made,twice;and:again_and-again',
  'A very(long)word[with]brackets{here}',
  'Line one\nLine two is longer\n\nFour',
  'two  blanks   here ',
  'Температура',
  '温度已达到设定值',
  '请确认设备已连接电源，整个过程大约需要五分钟。',
  '设置Wi-Fi密码（必填）',
  'カタカナ ひらがな',
];
/**
 * Widths in pixels that each text is broken into. Both sides read this one list, so the counts in
 * a row stand in the same order.
 */
const rooms = [64, 100, 160, 240];

/**
 * Each preset font gets its own size: 14 for the first, 19 for the second, 24 for the third.
 */
const fonts = presetFonts.map(({ value }, index) => ({
  id: value,
  fontFile: value,
  size: 14 + 5 * index,
  bpp: 1,
}));

testWithGcc('texts are as wide and as high as in LVGL, and take as many lines', async () => {
  const files = await fontSources();
  for (const { id: lvglVersion } of lvglVersions) {
    // One row for each font and text, with the fonts outermost as in the C loops. It holds the
    // width of the widest line, then a line count for each room, so five numbers with four rooms.
    const measured = fonts.flatMap(({ fontFile, size }) =>
      texts.map((text) => [
        Math.max(...text.split('\n').map((line) => widthInFont(line, size, fontFile))),
        ...rooms.map((width) => countLines(text, { fontSize: size, fontFile, width, lvglVersion })),
      ]),
    );
    // The program prints a row of heights for each font first, and only then the rows of the
    // texts. So the output is cut at fonts.length.
    const byLvgl = measuredByLvgl(lvglVersion, files);
    expect(described(measured)).toEqual(described(byLvgl.slice(fonts.length)));
    byLvgl.slice(0, fonts.length).forEach(expectHeights);
  }
});

/** The converter fits letters to the pixels of each size, which may decide about one. */
function expectHeights(measured: readonly number[], index: number) {
  // The reach depends on which letters the font has, so it is asked for all texts joined, just as
  // the labels hold them.
  const { above, below } = lineReach(texts.join(''), fonts[index]!);
  // LVGL counts the base line from the bottom of the line: a line height of 20 with a base line of
  // 4 leaves 16 above.
  const [lineHeight = 0, baseLine = 0] = measured;
  expect(Math.abs(above - (lineHeight - baseLine))).toBeLessThanOrEqual(1);
  expect(Math.abs(below - baseLine)).toBeLessThanOrEqual(1);
}

/**
 * Names the font and text of each row, so that a failure shows which one differs. With 18 texts,
 * the third text of the second font is row 18 + 2 = 20. A row that is absent reads "undefined" and
 * fails, instead of shortening the list.
 */
const described = (measures: readonly (readonly number[])[]) =>
  fonts.flatMap(({ id }, font) =>
    texts.map((text, index) => `${id} "${text}": ${measures[font * texts.length + index]?.join()}`),
  );

/** The fonts of a product that shows all texts in each of them, and a program that measures them. */
async function fontSources(): Promise<Readonly<Record<string, string>>> {
  const project = aProject({
    typographies: fonts.map(({ id, ...font }) => ({ id, variants: [{ language: '', ...font }] })),
    screens: [aScreen({ widgets: fonts.map(({ id }) => aLabelIn(toTypographyRef(id))) })],
  });
  const { fonts: converted, customFiles } = await convertedFonts(project);
  // In the order of the fonts, since the C array built from these names is indexed like them.
  const names = fonts.map(({ id }) => converted.fontNameByKey.get(toTypographyRef(id)));
  // With no space between lines, the height divided by the font's line height is the number of
  // lines: 60 / 20 gives 3. The doubled backslashes leave "\n" for C to read.
  const program = `
#include <stdio.h>
#include "lvgl.h"
#if LVGL_VERSION_MAJOR >= 9
#define lv_txt_get_size lv_text_get_size
#endif
${names.map((name) => `LV_FONT_DECLARE(${name})`).join('\n')}
int main(void)
{
    const lv_font_t *fonts[] = {${names.map((name) => `&${name}`).join()}};
    const char *texts[] = {${texts.map(toCStringLiteral).join()}};
    const int rooms[] = {${rooms.join()}};
    for (int font = 0; font < ${fonts.length}; font++) {
        printf("%d,%d\\n", (int)fonts[font]->line_height, (int)fonts[font]->base_line);
    }
    for (int font = 0; font < ${fonts.length}; font++) {
        for (int text = 0; text < ${texts.length}; text++) {
            lv_point_t size;
            lv_txt_get_size(&size, texts[text], fonts[font], 0, 0, LV_COORD_MAX, LV_TEXT_FLAG_NONE);
            printf("%d", (int)size.x);
            for (int room = 0; room < ${rooms.length}; room++) {
                lv_txt_get_size(&size, texts[text], fonts[font], 0, 0, rooms[room], LV_TEXT_FLAG_NONE);
                printf(",%d", (int)(size.y / fonts[font]->line_height));
            }
            printf("\\n");
        }
    }
    return 0;
}
`;
  const files = customFiles.map(({ relativePath, content }) => [relativePath, content] as const);
  return { 'measure.c': program, ...Object.fromEntries(files) };
}

/**
 * The converted font has to hold the letters of all texts, so the label shows them joined.
 */
const aLabelIn = (value: string) =>
  aWidget('lv_label', {
    id: value,
    properties: { text: texts.join('') },
    styleChanges: [{ property: 'text_font', part: 'main', state: 'default', value }],
  });

function measuredByLvgl(version: string, files: Readonly<Record<string, string>>) {
  const cwd = aTempFolder();
  writeFiles(cwd, files);
  const lvgl = lvglSourceDir(createFolders(process.env, process.cwd()), version);
  // A path that this version lacks is dropped, because gcc stops at a source that does not exist.
  const sources = lvglSources
    .map((path) => join(lvgl, 'src', path))
    .filter((path) => existsSync(path));
  // Only the include folders are taken over; the other options are set below.
  const headers = lvglFlags(lvgl).filter((flag) => flag.startsWith('-I'));
  // Nothing is drawn, so most of LVGL may be missing.
  const flags = [
    '-w',
    '-DLV_CONF_SKIP',
    '-DLV_FONT_FMT_TXT_LARGE=1',
    '-static',
    '-Wl,--unresolved-symbols=ignore-all',
  ];
  const options = { cwd, encoding: 'utf8' } as const;
  const build = spawnSync(
    'gcc',
    [...flags, ...headers, ...Object.keys(files), ...sources, '-o', 'measure'],
    options,
  );
  const { stdout } = spawnSync('./measure', options);
  // A failed build leaves no program to start, and then there is no output either. So this one
  // check covers it, and gcc's messages tell why.
  if (!stdout) throw new Error(build.stderr);
  // Without the trim, the last line break would add a row holding a single 0.
  return stdout
    .trim()
    .split('\n')
    .map((line) => line.split(',').map(Number));
}

/** Of both versions, each under its own name. */
const lvglSources = [
  'font/lv_font.c',
  'font/lv_font_fmt_txt.c',
  'font/fmt_txt/lv_font_fmt_txt.c',
  'misc/lv_txt.c',
  'misc/lv_text.c',
  'misc/lv_utils.c',
  'stdlib/builtin/lv_string_builtin.c',
];
