/*
 * Checks the C lines for images, image buttons, animations and GIFs against a fixed table of
 * converted images. The table decides which copy of an image a widget gets and whether there is
 * one at all; a path that it lacks must leave a comment and no reference to a C variable. The
 * widgets here are 100 by 40 pixels, which explains most of the numbers expected below.
 */
import { expect, test } from 'vitest';
import { defaultImageSettings } from '../../../model/resources/image-settings.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { widgetLines } from '../../../testing/generated-code.ts';
import { aWidget } from '../../../testing/records.ts';
import { noImages } from '../build-context.ts';

/**
 * A key is the path, or the path with a size and a fill mode on lines of their own. GIF keys have
 * a prefix and may end in a size, and their values hold the name, width and height.
 */
const images = {
  ...noImages,
  imageNameByPath: new Map([
    ['a.png', 'img_a'],
    ['a.png\n100x40\nSTRETCH', 'img_a_fit_100x40'],
    ['a.png\n100x40\nTILE', 'img_a_tile_100x40'],
    ['8bit.png', 'img_8bit'],
    ['gif:big.gif', 'gif_big|200|200'],
    ['gif:own.gif', 'gif_own|9|9'],
    ['gif:own.gif@100x40', 'gif_own_100x40|100|40'],
  ]),
  imageSettings: { '8bit.png': { ...defaultImageSettings, colorFormat: 'INDEXED_8BIT' as const } },
};

/** What follows after the widget was made and placed. */
const contentLines = (type: string, fields: Partial<WidgetNode>) =>
  widgetLines(aWidget(type, { id: 'w', ...fields }), { images }).slice(3);

// Without a fill mode the stretched copy is taken. There is no copy for CENTER, so the plain image
// serves, and the blanks around the path don't matter.
test.each([
  ['a.png', undefined, 'img_a_fit_100x40'],
  ['a.png', 'TILE', 'img_a_tile_100x40'],
  [' a.png ', 'CENTER', 'img_a'],
])('the image %j filled by %s is %s', (src, fillMode, name) => {
  expect(contentLines('lv_img', { properties: { src, fill_mode: fillMode } })).toEqual([
    `LV_IMG_DECLARE(${name});`,
    `lv_img_set_src(scr->w, &${name});`,
  ]);
});

test('an image that is turned or scaled about its middle keeps its centre', () => {
  // LVGL counts angles in tenths of a degree, so 45 becomes 450, and a zoom of 256 is the natural
  // size, so 512 doubles it.
  const properties = { src: '*/', angle: 45, zoom: 512 };
  // The pivot is the middle of 100 by 40. The size is known only once the layout is updated, so
  // the position has to come last: if the width came out as 200, x would be 5 - 50 = -45, and the
  // centre would stay at 55.
  expect(contentLines('lv_img', { x: 5, y: 7, properties })).toEqual([
    '/* TODO: image asset "* /" is unavailable (missing or failed to convert), source not set */',
    'lv_img_set_pivot(scr->w, 50, 20);',
    'lv_img_set_angle(scr->w, 450);',
    'lv_img_set_zoom(scr->w, 512);',
    '/* As large as what is shown, so that the parent can scroll to it, and around the same centre */',
    'lv_img_set_size_mode(scr->w, LV_IMG_SIZE_MODE_REAL);',
    'lv_obj_set_size(scr->w, LV_SIZE_CONTENT, LV_SIZE_CONTENT);',
    'lv_obj_update_layout(scr->w);',
    'lv_obj_set_pos(scr->w, 5 - (lv_obj_get_width(scr->w) - 100) / 2, 7 - (lv_obj_get_height(scr->w) - 40) / 2);',
  ]);
});

test('an image that turns about another point is not cut off, and may start upright', () => {
  const linesOf = (properties: WidgetNode['properties']) =>
    contentLines('lv_img', { properties: { pivot_x: 10, ...properties } });
  // The pivot is given from the middle of the widget: 50 + 10 across and 20 + 0 down.
  const setPivot = 'lv_img_set_pivot(scr->w, 60, 20);';
  expect(linesOf({ angle: 45 })).toEqual([setPivot, 'lv_img_set_angle(scr->w, 450);']);
  // The pivot is set even without an angle, so a later turn at run time goes about the right
  // point.
  expect(linesOf({})).toEqual([setPivot]);
  // LVGL can't turn it with a palette.
  expect(linesOf({ angle: 45, src: '8bit.png' })).toEqual([
    'LV_IMG_DECLARE(img_8bit);',
    'lv_img_set_src(scr->w, &img_8bit);',
  ]);
});

test('an image button can be checked when it has an image for that', () => {
  const properties = { src_released: 'gone.png', src_checked_pressed: 'a.png', text: 'OK' };
  // The image for a checked state is what makes the button checkable. The missing one leaves a
  // comment and no call. LVGL takes a left, middle and right image for each state, and only the
  // middle one is used.
  expect(contentLines('lv_imgbtn', { properties })).toEqual([
    'lv_obj_add_flag(scr->w, LV_OBJ_FLAG_CHECKABLE);',
    '/* TODO: image asset "gone.png" is unavailable (missing or failed to convert), source not set */',
    'LV_IMG_DECLARE(img_a_fit_100x40);',
    'lv_imgbtn_set_src(scr->w, LV_IMGBTN_STATE_CHECKED_PRESSED, NULL, &img_a_fit_100x40, NULL);',
    'lv_obj_t *w_label = lv_label_create(scr->w);',
    'lv_label_set_text(w_label, "OK");',
    'lv_obj_center(w_label);',
  ]);
});

test('an animation plays the frames that there are', () => {
  const settings = (repeatCount: string) => [
    'lv_animimg_set_duration(scr->w, 1000);',
    `lv_animimg_set_repeat_count(scr->w, ${repeatCount});`,
  ];
  const missing =
    '/* TODO: animation frame asset "gone.png" is unavailable (missing or failed to convert), frame skipped */';
  // One of each kind: a frame with a fitted copy, a blank one that vanishes without a comment, a
  // missing one that is reported, and one that has only its plain image.
  const animImgSrc = ['a.png', ' ', 'gone.png', '8bit.png'];
  // The count of 2 covers only the frames in the array. The comment on the missing frame comes
  // after the start call.
  expect(contentLines('lv_animimg', { animImgSrc, properties: { repeat_count: 3 } })).toEqual([
    'LV_IMG_DECLARE(img_a_fit_100x40);',
    'LV_IMG_DECLARE(img_8bit);',
    'static const void * w_src[] = {',
    '    &img_a_fit_100x40,',
    '    &img_8bit,',
    '};',
    'lv_animimg_set_src(scr->w, w_src, 2);',
    ...settings('3'),
    'lv_animimg_start(scr->w);',
    missing,
  ]);
  // Without a list of frames the single source counts as the only frame. As it is missing, there
  // is no array, no source and no start, but the settings stay.
  expect(contentLines('lv_animimg', { properties: { src: 'gone.png' } })).toEqual([
    ...settings('LV_ANIM_REPEAT_INFINITE'),
    missing,
  ]);
  // The image of an older project, which was taken away.
  expect(contentLines('lv_animimg', { animImgSrc: [''], properties: { src: 'a.png' } })).toEqual(
    settings('LV_ANIM_REPEAT_INFINITE'),
  );
});

test('of an animation with more frames than LVGL can count the rest is left out', () => {
  // In a signed byte 256 would become 0, the number that LVGL then divides by.
  const animImgSrc = Array.from({ length: 256 }, () => 'a.png');
  const lines = contentLines('lv_animimg', { animImgSrc });
  expect(lines).toContain('lv_animimg_set_src(scr->w, w_src, 127);');
  // 256 - 127 = 129 frames are left over.
  expect(lines.at(-1)).toBe('/* Skipped the last 129 frames: LVGL plays 127 at most. */');
});

test('a GIF of another size is scaled into its widget', () => {
  const gifLines = (src: string) =>
    widgetLines(aWidget('lv_gif', { id: 'w', properties: { src } }), { images }).slice(2);
  // The object takes the GIF's own 200 by 200, and the zoom shrinks the picture into the widget.
  // The tighter side decides: 40 / 200 of 256 is 51.2, cut to 51. With the pivot at 0, 0 it
  // shrinks towards the top left corner, so the position still holds.
  expect(gifLines('big.gif')).toEqual([
    'lv_obj_set_size(scr->w, 200, 200);',
    'LV_IMG_DECLARE(gif_big);',
    'lv_gif_set_src(scr->w, &gif_big);',
    'lv_img_set_zoom(scr->w, 51);',
    'lv_img_set_pivot(scr->w, 0, 0);',
  ]);
  // The copy made for 100 by 40 wins over the plain 9 by 9 one and needs no zoom.
  expect(gifLines('own.gif')).toEqual([
    'lv_obj_set_size(scr->w, 100, 40);',
    'LV_IMG_DECLARE(gif_own_100x40);',
    'lv_gif_set_src(scr->w, &gif_own_100x40);',
  ]);
  expect(gifLines('*/')).toEqual([
    'lv_obj_set_size(scr->w, 100, 40);',
    '/* TODO: bind gif resource "* /". */',
  ]);
});
