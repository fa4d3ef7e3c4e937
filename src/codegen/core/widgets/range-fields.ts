import { toInt32 } from './whole-numbers.ts';

/** The range of a slider, a bar or an arc, and where it stands in it. */
export function rangeFields(props: Readonly<Record<'min' | 'max' | 'value', number>>) {
  const min = toInt32(props.min);
  const max = toInt32(props.max);
  return {
    min,
    // LVGL divides by the difference.
    max: max === min ? min + 1 : max,
    value: toInt32(props.value),
  };
}
