/*
 * Checks the C lines that a widget and its children turn into, as text and in order. `widgetLines`
 * supplies a build that counts as LVGL 8, while one case makes a version 9 build and calls
 * `emitWidgetTree` itself. The slices cut off the lines that a case isn't about, so a new line
 * near the start of the output shifts them.
 */
import { expect, test } from 'vitest';
import { aBuild, widgetLines } from '../../../testing/generated-code.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { emitWidgetTree } from './emit-widget-tree.ts';

const place = (varName: string) => [
  `lv_obj_set_pos(scr->${varName}, 0, 0);`,
  `lv_obj_set_size(scr->${varName}, 100, 40);`,
];

test('a widget is made, then flagged, styled and filled', () => {
  const panel = aWidget('lv_obj', {
    id: 'panel',
    hidden: true,
    flags: ['hidden', 'event_bubble', 'unheard_of'],
    styleChanges: [{ property: 'radius', part: 'main', state: 'default', value: 4 }],
    children: [aWidget('lv_switch', { id: 'power' })],
  });
  // Hidden is asked for twice but gives one flag, and the unknown flag is dropped. The switch gets
  // its last flag from its parent's pass over the children.
  expect(widgetLines(panel)).toEqual([
    'scr->panel = lv_obj_create(scr->obj);',
    ...place('panel'),
    'lv_obj_set_scrollbar_mode(scr->panel, LV_SCROLLBAR_MODE_OFF);',
    'lv_obj_add_flag(scr->panel, LV_OBJ_FLAG_HIDDEN | LV_OBJ_FLAG_EVENT_BUBBLE);',
    'lv_obj_set_style_radius(scr->panel, 4, LV_PART_MAIN | LV_STATE_DEFAULT);',
    '',
    'scr->power = lv_switch_create(scr->panel);',
    ...place('power'),
    'lv_obj_add_flag(scr->power, LV_OBJ_FLAG_IGNORE_LAYOUT);',
  ]);
});

test('a widget gets whole pixels, and no more than LVGL counts', () => {
  const far = aWidget('lv_btn', { id: 'far', x: 3.6, y: -70000, w: 1e9, h: 9000 });
  // 3.6 rounds to 4, and the other three numbers stop at 8191 on either side of zero.
  expect(widgetLines(far).slice(1, 3)).toEqual([
    'lv_obj_set_pos(scr->far, 4, -8191);',
    'lv_obj_set_size(scr->far, 8191, 8191);',
  ]);
  const project = aProject({ lvglVersion: 'v9.6.0', screens: [aScreen({ widgets: [far] })] });
  // With LVGL 9 the range is wider: -70000 and 9000 pass, and only 1e9 is cut, to 2^29 - 1.
  expect(emitWidgetTree(far, aBuild(project)).slice(1, 3)).toEqual([
    'lv_obj_set_pos(scr->far, 4, -70000);',
    'lv_obj_set_size(scr->far, 536870911, 9000);',
  ]);
});

test('a type that LVGL lacks leaves only comments, for all below it too', () => {
  const unit = aWidget('lv_label', { id: 'unit' });
  const gauge = aWidget('lv_scale', { id: 'gauge', children: [unit] });
  const panel = aWidget('lv_obj', { id: 'panel', children: [gauge] });
  // The first four lines make, place and set up the panel itself.
  expect(widgetLines(panel).slice(4)).toEqual([
    '',
    '/* TODO: init scr->gauge (lv_scale) at (0, 0) */',
    '',
    '/* Skipped unit: parent gauge (lv_scale) is not generated for LVGL 8. */',
  ]);
});
