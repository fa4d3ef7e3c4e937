import { ownValue } from '../../../base/own-value.ts';

/**
 * Parts that are touched by themselves. LVGL gives them a state of their own, whatever state the
 * widget is in.
 */
const touchedParts: Readonly<Record<string, readonly string[]>> = {
  lv_btnmatrix: ['items'],
  lv_calendar: ['items'],
  lv_dropdown: ['list', 'selected', 'scrollbar'],
  lv_keyboard: ['items'],
  lv_menu: ['title', 'buttonBox', 'items'],
  lv_msgbox: ['title', 'text', 'button'],
  lv_spinbox: ['button'],
  lv_table: ['items'],
  lv_tabview: ['items'],
};

/** What of a widget the user is looking at. */
export interface ShownState {
  readonly state: string;
  readonly part: string;
}

/** The state that a part is drawn in. The user sees the states of the part that he styles. */
export function partState(type: string, part: string, shown: ShownState): string {
  const isTouched = ownValue(touchedParts, type)?.includes(part) ?? false;
  if (isTouched && part !== shown.part) return 'default';
  // LVGL knows pressed options, and no other state of them.
  const isOption = type === 'lv_dropdown' && part === 'selected';
  return isOption && shown.state !== 'pressed' ? 'default' : shown.state;
}
