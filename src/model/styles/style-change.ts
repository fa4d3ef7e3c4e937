/** One style value of one part of a widget in one state. */
export interface StyleChange {
  /** LVGL 8's name without lv_style_, also in LVGL 9 projects. */
  readonly property: string;
  readonly part: string;
  readonly state: string;
  readonly value: StyleValue;
}

export type StyleValue = string | number | boolean;

/** Two changes with the same key set the same thing; the later one replaces the earlier. */
export function styleChangeKey({ part, state, property }: Omit<StyleChange, 'value'>): string {
  return `${part}|${state}|${property}`;
}
