import { toInt32 } from './whole-numbers.ts';

/** The range of a slider, a bar or an arc, and where it stands in it. */
export function rangeFields(
  props: Readonly<Record<'min' | 'max' | 'value', number>>,
  toValue: (value: number) => number = toInt32,
) {
  const value = toValue(props.value);
  const min = toValue(props.min);
  const max = toValue(props.max);
  if (max !== min) return { min, max, value };
  // LVGL divides by the difference.
  const next = toValue(min + 1);
  return { min: next - 1, max: next, value };
}
