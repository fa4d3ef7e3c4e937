import { expect, test } from 'vitest';
import { widgetLines } from '../../../testing/generated-code.ts';
import { aWidget } from '../../../testing/records.ts';

const place = (varName: string) => [
  `lv_obj_set_pos(scr->${varName}, 0, 0);`,
  `lv_obj_set_size(scr->${varName}, 100, 40);`,
];

test('a widget is made, then flagged, styled and filled', () => {
  const panel = aWidget('lv_obj', {
    id: 'panel',
    hidden: true,
    flags: ['hidden', 'clickable', 'unheard_of'],
    styleChanges: [{ property: 'radius', part: 'main', state: 'default', value: 4 }],
    children: [aWidget('lv_switch', { id: 'power' })],
  });
  expect(widgetLines(panel)).toEqual([
    'scr->panel = lv_obj_create(scr->obj);',
    ...place('panel'),
    'lv_obj_set_scrollbar_mode(scr->panel, LV_SCROLLBAR_MODE_OFF);',
    'lv_obj_add_flag(scr->panel, LV_OBJ_FLAG_HIDDEN | LV_OBJ_FLAG_CLICKABLE);',
    'lv_obj_set_style_radius(scr->panel, 4, LV_PART_MAIN | LV_STATE_DEFAULT);',
    '',
    'scr->power = lv_switch_create(scr->panel);',
    ...place('power'),
    'lv_obj_add_flag(scr->power, LV_OBJ_FLAG_IGNORE_LAYOUT);',
  ]);
});

test('a type that LVGL lacks leaves only comments, for all below it too', () => {
  const unit = aWidget('lv_label', { id: 'unit' });
  const gauge = aWidget('lv_scale', { id: 'gauge', children: [unit] });
  const panel = aWidget('lv_obj', { id: 'panel', children: [gauge] });
  expect(widgetLines(panel).slice(4)).toEqual([
    '',
    '/* TODO: init scr->gauge (lv_scale) at (0, 0) */',
    '',
    '/* Skipped unit: parent gauge (lv_scale) is not generated for LVGL 8. */',
  ]);
});
