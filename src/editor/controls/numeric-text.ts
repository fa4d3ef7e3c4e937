export interface NumberRange {
  readonly min?: number;
  readonly max?: number;
}

/** A typed number without zeros that lead it, and without a minus sign where none can stand. */
export function tidyNumericText(typed: string, { min = -1 }: NumberRange): string {
  const signed = min >= 0 ? typed.replaceAll('-', '') : typed;
  return signed.replace(/^(-?)0+(?=\d)/, '$1');
}

export function readNumber(text: string): number | undefined {
  const number = Number(text);
  return text.trim() !== '' && Number.isFinite(number) ? number : undefined;
}

export function clamp(number: number, { min = -Infinity, max = Infinity }: NumberRange): number {
  return Math.min(Math.max(number, min), max);
}

/** What a focused field shows once its number is another one: 1.50 may stay, it is still 1.5. */
export function keepTypedText(text: string, value: number): string {
  const isUnfinished = ['', '-'].includes(text.trim());
  return isUnfinished || readNumber(text) === value ? text : String(value);
}
