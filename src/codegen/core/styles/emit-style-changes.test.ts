/*
 * Feeds style changes through emitStyleChanges and compares the C lines. The build is a plain
 * project whose fonts and images are replaced by small maps, so that each reference can be found
 * or missed at will. Most cases go through linesOf, which turns a record of styles into changes of
 * one part and state and gives every image a place of 80x30.
 */
import { expect, test } from 'vitest';
import type { StyleChange, StyleValue } from '../../../model/styles/style-change.ts';
import { aBuild } from '../../../testing/generated-code.ts';
import { aProject } from '../../../testing/records.ts';
import { noFonts, noImages } from '../build-context.ts';
import { emitStyleChanges } from './emit-style-changes.ts';

/**
 * The keys must have the form that the lookups build: a preset font ends in its size, and a fitted
 * image adds its size and mode to the path, parted by line breaks.
 */
const build = aBuild(aProject(), {
  fonts: {
    ...noFonts,
    fontNameByKey: new Map([
      ['typo:Title', 'font_title'],
      ['preset:NotoSansCJKsc-Regular.otf::18', 'font_noto_18'],
    ]),
  },
  images: {
    ...noImages,
    imageNameByPath: new Map([
      ['a.png', 'img_a'],
      ['a.png\n80x30\nSTRETCH', 'img_a_fit_80x30'],
    ]),
  },
});

/** The styles of one part in one state. */
function linesOf(styles: Readonly<Record<string, StyleValue>>, place: Partial<StyleChange> = {}) {
  // The order of the keys in the record becomes the order of the changes, which the border test
  // relies on.
  const changes = Object.entries(styles).map(([property, value]) => ({
    part: 'main',
    state: 'default',
    ...place,
    property,
    value,
  }));
  return emitStyleChanges(changes, 'scr->a', build, () => ({ width: 80, height: 30 }));
}

// Numbers are brought into range instead of being refused: an opacity of 300 ends at 255, a zoom
// of 0 at 1, and a padding of -2.6 is rounded to -3. A colour of three digits has each doubled, so
// "100" gives 110000, and one of eight digits turns white.
test.each<[string, StyleValue, string]>([
  ['bg_color', '#abc', 'lv_color_hex(0xAABBCC)'],
  ['bg_color', 'ff8800', 'lv_color_hex(0xFF8800)'],
  ['bg_color', '#11223344', 'lv_color_hex(0xFFFFFF)'],
  // Three digits are a colour, and for other properties a number.
  ['bg_color', '100', 'lv_color_hex(0x110000)'],
  ['radius', '100', '100'],
  ['bg_opa', '255', '255'],
  ['bg_opa', 300, '255'],
  ['shadow_ofs_x', -3, '-3'],
  ['transform_zoom', 0, '1'],
  ['shadow_width', -1, '0'],
  ['outline_width', 1e9, '250'],
  ['radius', 32767, '32767'],
  ['line_rounded', true, 'true'],
  ['border_side', 'TOP|BOTTOM', 'LV_BORDER_SIDE_TOP | LV_BORDER_SIDE_BOTTOM'],
  ['line_rounded', 'true', 'true'],
  ['pad_top', 1e9, '8191'],
  ['pad_left', -2.6, '-3'],
  ['anim_time', 60_000, '60000'],
  ['layout', 'FLEX', 'LV_LAYOUT_FLEX'],
  ['flex_flow', 'ROW_REVERSE', 'LV_FLEX_FLOW_ROW_REVERSE'],
  ['flex_grow', 1, '1'],
  ['border_side', 'TOP|INTERNAL', 'LV_BORDER_SIDE_TOP | LV_BORDER_SIDE_INTERNAL'],
])('%s %s is written as %s', (property, value, expected) => {
  expect(linesOf({ [property]: value })).toEqual([
    `lv_obj_set_style_${property}(scr->a, ${expected}, LV_PART_MAIN | LV_STATE_DEFAULT);`,
  ]);
});

// "constructor" and "length" are names that a lookup on a plain object or array would find by
// accident. An empty opacity must not count as 0, and one unknown word such as MIDDLE drops the
// whole value.
test.each<[string, StyleValue]>([
  ['glow', 5],
  ['a b', 'NONE'],
  ['constructor', 5],
  ['length', 5],
  ['margin_left', 5],
  ['blend_mode', 'DIFFERENCE'],
  ['radius', 'round'],
  ['bg_opa', ''],
  ['bg_grad_dir', 'UP'],
  ['border_side', 'TOP|MIDDLE'],
  ['transition', 'flag.png'],
  ['layout', 'a "b"'],
])('%s %s is nothing that LVGL 8 could take', (property, value) => {
  expect(linesOf({ [property]: value })).toEqual([]);
});

test('a style is for one part in one state', () => {
  expect(linesOf({ radius: 1 }, { part: 'knob', state: 'pressed' })).toEqual([
    'lv_obj_set_style_radius(scr->a, 1, LV_PART_KNOB | LV_STATE_PRESSED);',
  ]);
});

// The side stands last in the input and has to overtake the width, while the radius stays behind
// both.
test('the drawn sides of a border come before its width, which makes room for them', () => {
  const lines = linesOf({ border_width: 5, radius: 4, border_side: 'BOTTOM' });
  expect(lines.map((line) => /style_(\w+)/.exec(line)?.[1])).toEqual([
    'border_side',
    'border_width',
    'radius',
  ]);
});

const setFont = (font: string) =>
  `lv_obj_set_style_text_font(scr->a, ${font}, LV_PART_MAIN | LV_STATE_DEFAULT);`;

// In the first case the size of 16 gets no line of its own, since a text_font for the same part
// and state is there. A built-in font needs no declaration.
test('a font decides over a size, and a size takes the converted font or a built-in one', () => {
  expect(linesOf({ font_size: 16, text_font: 'typo:Title' })).toEqual([
    'LV_FONT_DECLARE(font_title);',
    setFont('&font_title'),
  ]);
  expect(linesOf({ font_size: 18 })).toEqual([
    'LV_FONT_DECLARE(font_noto_18);',
    setFont('&font_noto_18'),
  ]);
  expect(linesOf({ font_size: 16 })).toEqual([setFont('&lv_font_montserrat_16')]);
});

// Tiling asks for no fitted size, so the image is found by its path alone.
test('a background image is the copy fitted to the widget, unless it is tiled', () => {
  const setImage = (property: string, value: string) =>
    `lv_obj_set_style_bg_img_${property}(scr->a, ${value}, LV_PART_MAIN | LV_STATE_DEFAULT);`;
  expect(linesOf({ bg_img_src: 'a.png' })).toEqual([
    'LV_IMG_DECLARE(img_a_fit_80x30);',
    setImage('src', '&img_a_fit_80x30'),
  ]);
  expect(linesOf({ bg_img_src: 'a.png', bg_img_fill_mode: 'TILE' })).toEqual([
    'LV_IMG_DECLARE(img_a);',
    setImage('src', '&img_a'),
    setImage('tiled', 'true'),
  ]);
});

test('what is missing is told in a comment that nothing can end', () => {
  expect(linesOf({ bg_img_src: '*/b.png', text_font: 'x*/.ttf' })).toEqual([
    '/* TODO: image asset "* /b.png" not found, cannot generate bg_img_src reference */',
    '/* TODO: custom font "x* /.ttf" (16px) failed to convert or source file missing, ' +
      'cannot generate text_font reference */',
  ]);
  expect(linesOf({ font_size: 15 })).toEqual([
    '/* TODO: font size 15 has no built-in Montserrat match ' +
      '(supported: 8/12/14/16/20/24/32); pick a text_font instead */',
  ]);
});
