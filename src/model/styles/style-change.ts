import {
  essential,
  plainValue,
  record,
  required,
  text,
  type ValueOf,
} from '../project/record-kinds.ts';

/** One style value of one part of a widget in one state. */
export type StyleChange = ValueOf<typeof styleChange>;

export const styleChange = record({
  /** LVGL 8's name without lv_style_, also in LVGL 9 projects. */
  property: essential(text),
  part: required(text, 'main'),
  state: required(text, 'default'),
  value: essential(plainValue),
});

export type StyleValue = string | number | boolean;

/** Two changes with the same key set the same thing; the later one replaces the earlier. */
export function styleChangeKey({ part, state, property }: Omit<StyleChange, 'value'>): string {
  return `${part}|${state}|${property}`;
}
