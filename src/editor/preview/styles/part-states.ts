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

/** The state that a part is drawn in. The user sees the states of the part that he styles. */
export function partState(
  type: string,
  part: string,
  shown: { readonly state: string; readonly part: string },
): string {
  const isTouched = ownValue(touchedParts, type)?.includes(part) ?? false;
  return isTouched && part !== shown.part ? 'default' : shown.state;
}
