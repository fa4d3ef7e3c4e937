/** A number that a project brings into C. What is none becomes 0. */
export function toCNumber(value: unknown): number {
  const number = Number(value);
  return Number.isFinite(number) ? number : 0;
}
