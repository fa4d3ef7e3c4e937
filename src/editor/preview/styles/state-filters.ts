import type { CSSProperties } from 'react';

/** What the theme darkens while it is pressed, and greys out when it is disabled. */
export function stateFilterCss(
  type: string,
  part: string,
  state: string,
): CSSProperties | undefined {
  const filter = stateFilters.get(state);
  return filter?.parts.includes(`${type} ${part}`) ? { filter: filter.css } : undefined;
}

/** Every colour comes half the way to a light grey. */
export const greyFilter = 'contrast(0.363) brightness(1.378)';

const buttons = [
  'lv_btn main',
  'lv_btnmatrix items',
  'lv_calendar items',
  'lv_checkbox indicator',
  'lv_keyboard items',
  'lv_msgbox@btns items',
];

const stateFilters: ReadonlyMap<string, { css: string; parts: readonly string[] }> = new Map([
  [
    'pressed',
    {
      css: 'brightness(0.863)',
      parts: [...buttons, 'lv_dropdown main', 'lv_list item_btn', 'lv_table items'],
    },
  ],
  [
    'disabled',
    {
      css: greyFilter,
      parts: [...buttons, 'lv_switch main', 'lv_textarea main'],
    },
  ],
]);
