/*
 * Checks which font file and size partFontKeys picks for the parts, spans and canvas texts of a
 * widget, read from metrics keys such as base.ttf::18. The cases share one small project whose
 * variants differ in file or size, so an expected key tells which rule decided. Where a font file
 * is gone, the styles pass through withoutLostFonts before the keys are made.
 */
import { expect, test } from 'vitest';
import type { Typography } from '../../../model/typographies/typography.ts';
import { aProject, aWidget } from '../../../testing/records.ts';
import { withoutLostFonts } from './found-fonts.ts';
import { defaultFontName, partFontKeys } from './part-fonts.ts';

const variant = (fontFile: string, size: number, language = '') => ({ language, fontFile, size });
/**
 * English gets base.ttf at 18 from the Default typography, and zh gets zh.ttf at 22. Title and
 * Drawn have the same file and size, so only the vector mark tells their keys apart.
 */
const project = aProject({
  assets: { fonts: ['base.ttf', 'zh.ttf', 'title.ttf', 'own.ttf'], images: [], videos: [] },
  typographies: [
    { id: 'Default', variants: [variant('base.ttf', 18), variant('zh.ttf', 22, 'zh')] },
    { id: 'Title', variants: [variant('title.ttf', 30)] },
    { id: 'Drawn', variants: [{ ...variant('title.ttf', 30), renderMode: 'vector' }] },
  ],
});

/**
 * This file is not among the project's assets. Its size of 64 is in no expected key, so a size
 * that slips through shows at once.
 */
const lost: Typography['variants'] = [variant('lost.ttf', 64)];

const shown = { state: 'default', part: 'main' };

// The size of a typography wins over font_size: typo:Title beside 40 gives 30. A plain file takes
// font_size, and without one it gets 14, not the 18 of the Default typography, which counts only
// while main has no font of its own.
test.each([
  ['nothing: the Default typography', {}, 'en', 'base.ttf::18'],
  ['nothing, in a language with its own variant', {}, 'zh', 'zh.ttf::22'],
  ['only a size', { font_size: 24 }, 'en', 'preset:Montserrat-Medium.ttf::24'],
  [
    'a typography, which brings its size',
    { text_font: 'typo:Title', font_size: 40 },
    'en',
    'title.ttf::30',
  ],
  [
    'a font that the product draws itself',
    { text_font: 'typo:Drawn' },
    'en',
    'title.ttf::30::vector',
  ],
  ['a font file with a size', { text_font: 'own.ttf', font_size: 40 }, 'en', 'own.ttf::40'],
  ['a font file alone', { text_font: 'own.ttf' }, 'en', 'own.ttf::14'],
])('a style with %s', (_, values, language, key) => {
  const changes = Object.entries(values).map(([property, value]) => ({
    property,
    value,
    part: 'main',
    state: 'default',
  }));
  // The styles belong to the default state and the widget is pressed, so the cases also show that
  // a pressed part falls back to its default styles.
  const fonts = partFontKeys(
    aWidget('lv_label'),
    changes,
    { state: 'pressed', part: 'main' },
    project,
    language,
  );
  expect(fonts.main).toBe(key);
});

test('a part without a size of its own has the widget’s, and spans have their own fonts', () => {
  const spans = [
    { text: 'Hi', font: 'typo:Title' },
    { text: 'Hi', fontSize: 20 },
    { text: '你好', fontSize: 20 },
  ];
  const font = { property: 'text_font', part: 'selected', state: 'default', value: 'own.ttf' };
  const widget = aWidget('lv_span', { spanItems: spans });
  // The selected part names a file without a size and takes the 18 of main. The name of a span
  // entry holds font, size and whether the text goes beyond the built-in font, so the two spans of
  // size 20 stay apart.
  expect(partFontKeys(widget, [font], shown, project, 'en')).toEqual({
    main: 'base.ttf::18',
    selected: 'own.ttf::18',
    'span typo:Title undefined false': 'title.ttf::30',
    'span undefined 20 false': 'preset:Montserrat-Medium.ttf::20',
    'span undefined 20 true': 'preset:NotoSansCJKsc-Regular.otf::20',
  });
});

test.each([
  ['an open list that is pressed', 'list', 'pressed', 'own.ttf::18'],
  ['the dropdown beside its list', 'main', 'pressed', 'base.ttf::18'],
  ['an option, which is never focused', 'selected', 'focused', 'base.ttf::18'],
])('fonts of a state show for %s', (_, part, state, key) => {
  // When main is the part shown, the font is still set on the list, which must then keep base.ttf
  // at 18.
  const changed = part === 'main' ? 'list' : part;
  const font = { property: 'text_font', part: changed, state, value: 'own.ttf' };
  const fonts = partFontKeys(aWidget('lv_dropdown'), [font], { state, part }, project, 'en');
  expect(fonts[changed]).toBe(key);
});

test('texts on a canvas have the font of their size, with the letters that one of them needs', () => {
  // The first text has no size and gets 16, the second has 18, so one call gives an entry for
  // both.
  const fontsOf = (...texts: string[]) => {
    const canvasShapes = texts.map((text, index) => ({
      ...{ id: text, type: 'TEXT' as const, x: 0, y: 0, text },
      fontSize: [undefined, 18][index],
    }));
    const canvas = aWidget('lv_canvas', { canvasShapes });
    return partFontKeys(canvas, [], shown, project, 'en');
  };
  const noto = 'preset:NotoSansCJKsc-Regular.otf';
  expect(fontsOf('Flow', 'Flow')).toMatchObject({
    'canvas 16': 'preset:Montserrat-Medium.ttf::16',
    'canvas 18': `${noto}::18`,
  });
  // The letters of all texts are joined before a font is chosen, so the umlaut in the text at 18
  // moves the one at 16 from Montserrat to Noto as well.
  expect(fontsOf('Flow', 'Größe')).toMatchObject({ 'canvas 16': `${noto}::16` });
});

test('a font of one state leaves what is in the default state its own', () => {
  const font = { property: 'text_font', part: 'item_btn', state: 'pressed', value: 'typo:Title' };
  const pressed = { state: 'pressed', part: 'item_btn' };
  // The keys are worked out again for the default state, and parts that differ get a second entry.
  // Here item_btn does, while main is base.ttf::18 both times and does not.
  expect(partFontKeys(aWidget('lv_list'), [font], pressed, project, 'en')).toEqual({
    main: 'base.ttf::18',
    item_btn: 'title.ttf::30',
    [defaultFontName('item_btn')]: 'base.ttf::18',
  });
});

test('a font whose file is gone is left out with its size, as the product has neither', () => {
  const typographies = [
    ...(project.typographies ?? []),
    { id: 'Lost', variants: lost },
    {
      id: 'German',
      variants: [variant('title.ttf', 30), ...lost.map((v) => ({ ...v, language: 'de' }))],
    },
  ];
  const mainFont = (value: string, { all = typographies, language = 'en' } = {}) => {
    const changes = [
      { property: 'text_font', part: 'main', state: 'default', value },
      { property: 'font_size', part: 'main', state: 'default', value: 64 },
    ];
    const design = { ...project, typographies: all };
    // Font and size have to go together: a font_size of 64 left behind would pick a built-in font
    // at 64 instead of base.ttf at 18.
    const drawn = withoutLostFonts(changes, design);
    return partFontKeys(aWidget('lv_label'), drawn, shown, design, language).main;
  };
  expect(mainFont('lost.ttf')).toBe('base.ttf::18');
  expect(mainFont('typo:Lost')).toBe('base.ttf::18');
  // Only the German variant is dropped, so the typography still counts as found. Its other variant
  // steps in, and its 30 outranks the 64 of the style.
  expect(mainFont('typo:German', { language: 'de' })).toBe('title.ttf::30');
  // The product's own font, at its own size.
  expect(mainFont('typo:Default', { all: [{ id: 'Default', variants: lost }] })).toBe('::14');
});
