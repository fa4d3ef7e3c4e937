import { defaultTabSize } from './lv_tabview.ts';
import { textAligns } from './shared-props.ts';
import type { WidgetType } from './widget-catalogue.ts';
import type { PropDef } from './widget-def.ts';
import type { PropValue } from './widget-node.ts';

/** What the catalogue has no record of, so that new widgets don't get it. */
export interface FurtherProp extends Pick<PropDef, 'key' | 'type' | 'options'> {
  /** What its absence means. Without it, LVGL decides. */
  readonly defaultValue?: PropValue;
}

const background = [
  { key: 'bg_color', type: 'COLOR' },
  { key: 'radius', type: 'INT' },
] as const;

/** Values with a place of their own in the properties panel, and those of older projects. */
export const furtherProps = {
  lv_animimg: [{ key: 'src', type: 'RESOURCE', defaultValue: '' }],
  lv_bar: background,
  lv_btn: background,
  lv_btnmatrix: [{ key: 'map', type: 'TEXT', defaultValue: '' }],
  lv_canvas: [
    { key: 'bg_color', type: 'COLOR', defaultValue: '#FFFFFF' },
    { key: 'bg_opa', type: 'INT', defaultValue: 255 },
  ],
  lv_colorwheel: [
    { key: 'mode', type: 'ENUM', defaultValue: 'HUE', options: ['HUE', 'SATURATION', 'VALUE'] },
    { key: 'mode_fixed', type: 'BOOL', defaultValue: false },
  ],
  lv_dropdown: [{ key: 'options', type: 'TEXT', defaultValue: '' }],
  lv_imgbtn: [
    { key: 'src_disabled', type: 'RESOURCE', defaultValue: '' },
    { key: 'src_checked_disabled', type: 'RESOURCE', defaultValue: '' },
  ],
  lv_label: [
    { key: 'align', type: 'ENUM', defaultValue: 'LEFT', options: textAligns },
    { key: 'font_size', type: 'INT' },
  ],
  lv_msgbox: [
    { key: 'btn_width', type: 'INT' },
    { key: 'btn_height', type: 'INT' },
    { key: 'close_btn', type: 'BOOL', defaultValue: true },
  ],
  lv_obj: background,
  lv_roller: [{ key: 'options', type: 'TEXT', defaultValue: '' }],
  lv_slider: background,
  lv_span: [{ key: 'text', type: 'TEXT', defaultValue: '' }],
  lv_spinner: background,
  lv_table: [
    { key: 'cells', type: 'TEXT', defaultValue: '' },
    { key: 'row_count', type: 'INT', defaultValue: 4 },
    { key: 'col_count', type: 'INT', defaultValue: 3 },
  ],
  lv_tabview: [
    {
      key: 'dir',
      type: 'ENUM',
      defaultValue: 'TOP',
      options: ['TOP', 'BOTTOM', 'LEFT', 'RIGHT'],
    },
    { key: 'tab_size', type: 'INT', defaultValue: defaultTabSize },
  ],
  lv_win: [{ key: 'content', type: 'TEXT', defaultValue: '' }],
} as const satisfies { readonly [Type in WidgetType]?: readonly FurtherProp[] };
