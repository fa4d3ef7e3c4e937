import { previewHostFiles } from '../../core/preview/preview-host-files.ts';
import creatorSource from './creators.c?raw';
import displaySource from './display.c?raw';

const plainTypes = [
  'lv_obj',
  'lv_label',
  'lv_btn',
  'lv_img',
  'lv_imgbtn',
  'lv_arc',
  'lv_bar',
  'lv_slider',
  'lv_switch',
  'lv_checkbox',
  'lv_dropdown',
  'lv_roller',
  'lv_textarea',
  'lv_spinbox',
  'lv_btnmatrix',
  'lv_keyboard',
  'lv_table',
  'lv_chart',
  'lv_meter',
  'lv_led',
  'lv_line',
  'lv_canvas',
  'lv_calendar',
  'lv_list',
  'lv_menu',
  'lv_tileview',
  'lv_animimg',
];

export const lvgl8PreviewFiles = previewHostFiles({
  creatorSource,
  creators: [
    ...plainTypes.map((type) => ({ type, create: `${type}_create` })),
    { type: 'lv_span', create: 'lv_spangroup_create' },
    ...['colorwheel', 'spinner', 'tabview', 'win', 'msgbox'].map((name) => ({
      type: `lv_${name}`,
      create: `preview_create_${name}`,
    })),
  ],
  displaySource,
  arcValue: '(int16_t)value',
});
