/** A value as a number, also one that a project file holds as text. */
export function toNumber(value: unknown, fallback: number): number {
  const isNumeric = typeof value === 'number' || (typeof value === 'string' && value.trim() !== '');
  const number = isNumeric ? Number(value) : NaN;
  return Number.isFinite(number) ? number : fallback;
}

export function toPx(value: unknown): string {
  return `${toNumber(value, 0)}px`;
}
