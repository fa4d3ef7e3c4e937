import { clampValue } from '../../../base/clamp-value.ts';

export interface SpinboxNumber {
  readonly min: number;
  readonly max: number;
  readonly value: number;
  readonly digitCount: number;
  /** Digits before the point; 0: there is none. */
  readonly separatorPosition: number;
}

/** A number as LVGL's spinbox writes it. A sign stands only where there are negative values. */
export function spinboxText(spec: SpinboxNumber): string {
  const digitCount = clampValue(Math.trunc(spec.digitCount), 1, 10);
  const greatest = 10 ** digitCount - 1;
  const value = clampValue(
    Math.round(spec.value),
    Math.max(spec.min, -greatest),
    Math.min(spec.max, greatest),
  );
  const sign = value < 0 ? '-' : '+';
  const digits = String(Math.abs(value)).padStart(digitCount, '0');
  const point = spec.separatorPosition < digitCount ? Math.max(0, spec.separatorPosition) : 0;
  const number = point > 0 ? `${digits.slice(0, point)}.${digits.slice(point)}` : digits;
  return spec.min < 0 ? sign + number : number;
}
