import type { WidgetType } from '../widgets/widget-catalogue.ts';

/**
 * The first eight are LVGL's parts. The others are objects that LVGL puts inside a widget:
 * the list of a dropdown, the buttons of a message box and so on.
 */
export type StylePart =
  | 'main'
  | 'scrollbar'
  | 'indicator'
  | 'knob'
  | 'selected'
  | 'items'
  | 'ticks'
  | 'cursor'
  | 'item_btn'
  | 'item_text'
  | 'button'
  | 'title'
  | 'text'
  | 'list'
  | 'buttonBox';

/** What one LVGL version lacks of the style model. */
export interface ProfileStyle {
  readonly hiddenProps: readonly string[];
  /** By widget type. */
  readonly hiddenParts: Readonly<Record<string, readonly string[]>>;
}

export function getStyleParts(type: string, profileStyle?: ProfileStyle): readonly StylePart[] {
  const parts = widgetStyleParts[type] ?? ['main'];
  const hidden = profileStyle?.hiddenParts[type];
  return hidden ? parts.filter((part) => !hidden.includes(part)) : parts;
}

const widgetStyleParts: Readonly<Record<string, readonly StylePart[]>> = {
  lv_obj: ['main', 'scrollbar'],
  lv_arc: ['main', 'indicator', 'knob'],
  lv_bar: ['main', 'indicator'],
  lv_slider: ['main', 'indicator', 'knob'],
  lv_switch: ['main', 'indicator', 'knob'],
  lv_checkbox: ['main', 'indicator'],
  lv_dropdown: ['main', 'indicator', 'list', 'selected', 'scrollbar'],
  lv_roller: ['main', 'selected'],
  lv_table: ['main', 'scrollbar', 'items'],
  lv_btnmatrix: ['main', 'items'],
  lv_keyboard: ['main', 'items'],
  lv_textarea: ['main', 'scrollbar', 'cursor'],
  lv_spinbox: ['main', 'button', 'cursor'],
  lv_chart: ['main', 'scrollbar', 'items', 'indicator', 'cursor', 'ticks'],
  lv_meter: ['main', 'indicator', 'items', 'ticks'],
  lv_scale: ['main', 'indicator', 'items'],
  lv_colorwheel: ['main', 'knob'],
  lv_spinner: ['main', 'indicator'],
  lv_list: ['main', 'scrollbar', 'item_btn', 'item_text'],
  lv_menu: ['main', 'buttonBox', 'items', 'title'],
  lv_msgbox: ['main', 'title', 'text', 'button'],
  lv_tabview: ['main', 'scrollbar'],
  lv_tileview: ['main', 'scrollbar'],
  lv_win: ['main', 'scrollbar'],
  lv_calendar: ['main', 'items'],
} satisfies Partial<Record<WidgetType, readonly StylePart[]>>;
