/** Carries a value from one range to another: whole numbers, and nothing beyond the ends. */
export function mapValueClamped(
  value: number,
  fromIn: number,
  toIn: number,
  fromOut: number,
  toOut: number,
): number {
  const share = fromIn === toIn ? Number(value >= toIn) : (value - fromIn) / (toIn - fromIn);
  if (share >= 1) return toOut;
  if (share <= 0) return fromOut;
  return Math.trunc(((value - fromIn) * (toOut - fromOut)) / (toIn - fromIn)) + fromOut;
}
