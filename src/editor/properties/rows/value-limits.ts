/*
 * Keeps numeric properties in step when some of them change. `withDefaults` lays the defaults over
 * the properties, lets the range of a spin box follow its digits, and clamps the values last,
 * because that needs the final range. The objects passed in aren't modified. `formatSpinboxValue`
 * stands apart and only makes text.
 */
import { clampValue } from '../../../base/clamp-value.ts';
import { clampDigitCount, spinboxLimit } from '../../../model/widgets/lv_spinbox.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { PropValue, WidgetProperties } from '../../../model/widgets/widget-node.ts';

/** The properties with some of them back at their defaults, and the others fitted to those. */
export function withDefaults(
  type: string,
  properties: WidgetProperties,
  defaults: Readonly<Record<string, PropValue>>,
): WidgetProperties {
  const reset = { ...properties, ...defaults };
  return clampValueProps(type === 'lv_spinbox' ? followDigitLimits(properties, reset) : reset);
}

/** A range that was all that the digits allow stays so when their number changes. */
export function followDigitLimits(old: WidgetProperties, next: WidgetProperties): WidgetProperties {
  const oldLimit = limitOf(old);
  const limit = limitOf(next);
  if (limit === oldLimit) return next;
  // Each end moves only if it sat exactly at the old limit.
  return {
    ...next,
    ...(next.max === oldLimit && { max: limit }),
    ...(next.min === -oldLimit && { min: -limit }),
  };
}

function clampValueProps(properties: WidgetProperties): WidgetProperties {
  const { min, max } = properties;
  // Without two numeric bounds in the right order there is no range to fit values into.
  if (typeof min !== 'number' || typeof max !== 'number' || min > max) return properties;
  const values = Object.entries(properties).map(([key, value]) => {
    const isBound = ['value', 'left_value', 'start_value'].includes(key);
    return [key, isBound && typeof value === 'number' ? clampValue(value, min, max) : value];
  });
  return Object.fromEntries(values) as WidgetProperties;
}

/** As the spin box shows it: -99.99 */
export function formatSpinboxValue(
  value: number,
  digitCount: number,
  separatorPosition: number,
  isSigned: boolean,
): string {
  const count = clampDigitCount(digitCount);
  // The sign comes off before padding: -5 becomes 0005 and later -0005. Padding never shortens, so
  // a longer number keeps its digits.
  const digits = String(Math.abs(Math.trunc(value))).padStart(count, '0');
  const sign = value < 0 ? '-' : '+';
  // At 0 or at the digit count, the point would have no digits on one side.
  const hasPoint = separatorPosition > 0 && separatorPosition < count;
  const number = hasPoint
    ? `${digits.slice(0, separatorPosition)}.${digits.slice(separatorPosition)}`
    : digits;
  return `${isSigned ? sign : ''}${number}`;
}

function limitOf(properties: WidgetProperties): number {
  return spinboxLimit(propsOf({ properties }, 'lv_spinbox').digit_count);
}
