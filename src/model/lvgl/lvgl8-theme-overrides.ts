import { gap, pad, size } from './theme-style-sets.ts';
import type { ThemeStyleTables } from './theme-style-tables.ts';

/** What larger displays change in LVGL 8's theme. */
export const lvgl8ThemeOverrides = {
  MEDIUM: {
    lv_btn: { main: { default: { ...pad(10, 16), radius: 10 } } },
    lv_btnmatrix: {
      main: { default: { ...pad(16), ...gap(10) } },
      items: { default: { ...pad(10, 16), radius: 10 } },
    },
    'lv_calendar@btnmatrix': { main: { default: { ...pad(10), ...gap(5) } } },
    lv_chart: { main: { default: { ...pad(10), pad_row: 10 } } },
    lv_colorwheel: {
      main: { default: { ...pad(16), ...gap(16) } },
      knob: { default: { ...pad(16), ...gap(16) } },
    },
    lv_dropdown: { main: { default: { ...pad(10), ...gap(10) } } },
    'lv_dropdown@list': { main: { default: { ...pad(16), ...gap(10), height: 116, y: 40 } } },
    lv_keyboard: {
      main: { default: { ...pad(5), ...gap(5) } },
      items: { default: { ...pad(10, 16), radius: 7 } },
    },
    lv_list: { main: { default: { pad_left: 16, pad_right: 16 } } },
    'lv_list@btn': {
      main: { default: { ...pad(10), pad_column: 10 }, pressed: { transform_width: 16 } },
    },
    'lv_list@text': { main: { default: { transform_width: 16 } } },
    lv_meter: { main: { default: { ...pad(16), ...gap(10) } } },
    lv_msgbox: { main: { default: { ...pad(16), ...gap(10) } } },
    'lv_msgbox@btns': { items: { default: { ...pad(10, 16), radius: 10 } } },
    lv_obj: { main: { default: { ...pad(16), ...gap(10) } } },
    lv_roller: { main: { default: { ...pad(16), ...gap(10) } } },
    lv_spinbox: { main: { default: { ...pad(10), ...gap(10) } } },
    lv_table: { items: { default: { ...pad(16), ...gap(16) } } },
    lv_textarea: { main: { default: { ...pad(10), ...gap(10) } } },
    lv_tileview: { main: { default: gap(10) } },
    lv_win: { main: { default: size(480, 272) } },
    'lv_win@content': { main: { default: { ...pad(16), ...gap(16) } } },
    'lv_win@header': { main: { default: { ...pad(5), ...gap(5) } } },
  },
  LARGE: {
    lv_btn: { main: { default: { ...pad(11, 20), radius: 13 } } },
    lv_btnmatrix: {
      main: { default: { ...pad(20), ...gap(11), radius: 10 } },
      items: { default: { ...pad(11, 20), radius: 13 } },
    },
    lv_calendar: { main: { default: { radius: 10 } } },
    'lv_calendar@btnmatrix': { main: { default: { ...pad(11), ...gap(5) } } },
    lv_chart: { main: { default: { ...pad(11), pad_row: 11, radius: 10 } } },
    lv_checkbox: { indicator: { default: { radius: 5 } } },
    lv_colorwheel: {
      main: { default: { ...pad(20), ...gap(20) } },
      knob: { default: { ...pad(20), ...gap(20) } },
    },
    lv_dropdown: { main: { default: { ...pad(11), ...gap(11), radius: 10 } } },
    'lv_dropdown@list': {
      main: { default: { ...pad(20), ...gap(11), height: 124, radius: 10, y: 42 } },
    },
    lv_keyboard: {
      main: { default: { ...pad(11), ...gap(11) } },
      items: { default: { ...pad(11, 20), radius: 10 } },
    },
    lv_list: { main: { default: { pad_left: 20, pad_right: 20, radius: 10 } } },
    'lv_list@btn': {
      main: { default: { ...pad(11), pad_column: 11 }, pressed: { transform_width: 20 } },
    },
    'lv_list@text': { main: { default: { transform_width: 20 } } },
    lv_meter: { main: { default: { ...pad(20), ...gap(11) } } },
    lv_msgbox: { main: { default: { ...pad(20), ...gap(11), radius: 10 } } },
    'lv_msgbox@btns': { items: { default: { ...pad(11, 20), radius: 13 } } },
    lv_obj: { main: { default: { ...pad(20), ...gap(11), radius: 10 } } },
    lv_roller: { main: { default: { ...pad(20), ...gap(11), radius: 10 } } },
    lv_spinbox: { main: { default: { ...pad(11), ...gap(11), radius: 10 } } },
    lv_table: { items: { default: { ...pad(20), ...gap(20) } } },
    lv_textarea: { main: { default: { ...pad(11), ...gap(11), radius: 10 } } },
    lv_tileview: { main: { default: gap(11) } },
    lv_win: { main: { default: size(800, 480) } },
    'lv_win@content': { main: { default: { ...pad(20), ...gap(20) } } },
    'lv_win@header': { main: { default: { ...pad(7), ...gap(7) } } },
  },
} satisfies ThemeStyleTables['overrides'];
