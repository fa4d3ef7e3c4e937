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
  const value = clampValue(Math.round(spec.value), spec.min, spec.max);
  const sign = value < 0 ? '-' : '+';
  // What is too long loses its last digits.
  const digits = String(Math.abs(value)).padStart(digitCount, '0').slice(0, digitCount);
  const point = spec.separatorPosition < digitCount ? Math.max(0, spec.separatorPosition) : 0;
  const number = point > 0 ? `${digits.slice(0, point)}.${digits.slice(point)}` : digits;
  return spec.min < 0 ? sign + number : number;
}

/** Which letter of such a text the cursor stands on: the digit that a step changes. */
export function spinboxCursor(text: string, step: number): number {
  const digits = [...text].flatMap((letter, index) => (/\d/.test(letter) ? [index] : []));
  return digits.at(-String(Math.max(1, Math.trunc(step))).length) ?? 0;
}
