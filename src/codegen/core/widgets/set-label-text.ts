import type { BuildContext } from '../build-context.ts';

/**
 * Sets the text of a label. LVGL 8 looks how high the text before was, and ends the new one with dots
 * though there is room for its lines.
 */
export function setLabelText(
  label: string,
  text: string,
  { target }: BuildContext,
  endsWithDots: boolean,
): [string, ...string[]] {
  const setText = `lv_label_set_text(${label}, ${text});`;
  if (!endsWithDots || !target.traits.dotsByOldHeight) return [setText];
  return [
    `lv_label_set_long_mode(${label}, LV_LABEL_LONG_WRAP);`,
    setText,
    `lv_obj_update_layout(${label});`,
    `lv_label_set_long_mode(${label}, LV_LABEL_LONG_DOT);`,
  ];
}
