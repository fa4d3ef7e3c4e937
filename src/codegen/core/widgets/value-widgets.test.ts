import { expect, test } from 'vitest';
import { replaceClock } from '../../../base/clock.ts';
import type { WidgetProperties } from '../../../model/widgets/widget-node.ts';
import { widgetLines } from '../../../testing/generated-code.ts';
import { aWidget } from '../../../testing/records.ts';
import { emitSpinboxButtons } from './lv_spinbox.ts';

/** What follows after the widget was made and placed. */
const contentLines = (type: string, properties: WidgetProperties) =>
  widgetLines(aWidget(type, { id: 'w', properties })).slice(3);

test('a value stands at the lower end of its range until it is set', () => {
  expect(contentLines('lv_slider', {})).toEqual([
    'lv_slider_set_range(scr->w, 0, 100);',
    'lv_slider_set_value(scr->w, 0, LV_ANIM_OFF);',
    'lv_slider_set_mode(scr->w, LV_SLIDER_MODE_NORMAL);',
  ]);
  // LVGL divides by the length of the range.
  expect(contentLines('lv_arc', { min: 20, max: 20, rotation: 0, change_rate: 720 })).toEqual([
    'lv_arc_set_range(scr->w, 20, 21);',
    'lv_arc_set_bg_angles(scr->w, 135, 45);',
    'lv_arc_set_mode(scr->w, LV_ARC_MODE_NORMAL);',
    'lv_arc_set_value(scr->w, 20);',
  ]);
  // Greater numbers would come out as others.
  expect(contentLines('lv_arc', { min: 40_000, max: 90_000, value: 70_000 })).toEqual(
    expect.arrayContaining([
      'lv_arc_set_range(scr->w, 32766, 32767);',
      'lv_arc_set_value(scr->w, 32767);',
    ]),
  );
});

test('an animated bar knows how long to take before it gets its values', () => {
  const properties = { mode: 'RANGE', value: 80, start_value: 0, anim_enable: true };
  expect(contentLines('lv_bar', properties)).toEqual([
    'lv_obj_set_style_anim_time(scr->w, 250, LV_PART_MAIN | LV_STATE_DEFAULT);',
    'lv_bar_set_range(scr->w, 0, 100);',
    'lv_bar_set_value(scr->w, 80, LV_ANIM_ON);',
    'lv_bar_set_mode(scr->w, LV_BAR_MODE_RANGE);',
    'lv_bar_set_start_value(scr->w, 0, LV_ANIM_ON);',
  ]);
});

test.each([
  [3, 3, undefined, '-999, 999'],
  [0, 1, undefined, '-9, 9'],
  // Ten digits are more than LVGL can count.
  [10, 10, undefined, '-2147483647, 2147483647'],
  [99, 10, 9999999999, '-2147483647, 2147483647'],
])('a spinbox of %i digits goes as far as they do', (digits, shown, max, range) => {
  const lines = contentLines('lv_spinbox', { digit_count: digits, max, show_buttons: false });
  expect(lines).toEqual([
    `lv_spinbox_set_range(scr->w, ${range});`,
    'lv_spinbox_set_value(scr->w, 0);',
    'lv_spinbox_set_step(scr->w, 1);',
    `lv_spinbox_set_digit_format(scr->w, ${shown}, 2);`,
    'lv_obj_add_event_cb(scr->w, ui_spinbox_typed_cb, LV_EVENT_INSERT, NULL);',
    'lv_obj_add_event_cb(scr->w, ui_text_area_deleted_cb, LV_EVENT_DELETE, NULL);',
  ]);
});

test('the buttons of a spinbox lie over its ends', () => {
  const place = { x: 10, y: 5, w: 90, h: 30 };
  expect(emitSpinboxButtons(aWidget('lv_spinbox', place), 'box')).toEqual([
    'lv_obj_set_style_pad_left(box, 30, LV_PART_MAIN | LV_STATE_DEFAULT);',
    'lv_obj_set_style_pad_right(box, 30, LV_PART_MAIN | LV_STATE_DEFAULT);',
    'lv_obj_set_size(box_dec_btn, 30, 30);',
    'lv_obj_set_pos(box_dec_btn, 10, 5);',
    'lv_obj_set_size(box_inc_btn, 30, 30);',
    'lv_obj_set_pos(box_inc_btn, 70, 5);',
  ]);
});

test('a calendar shows today, and never a month that LVGL has no name for', () => {
  const restoreClock = replaceClock(() => new Date(2026, 1, 3).getTime());
  const todayLine = (properties: WidgetProperties) => contentLines('lv_calendar', properties)[0];
  expect(todayLine({})).toBe('lv_calendar_set_today_date(scr->w, 2026, 2, 3);');
  expect(todayLine({ month: 13 })).toBe('lv_calendar_set_today_date(scr->w, 2026, 12, 3);');
  restoreClock();
});
