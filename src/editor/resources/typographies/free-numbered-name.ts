/** "Typography_1", or the first number after it that is free. */
export function freeNumberedName(base: string, taken: readonly string[]): string {
  let number = 1;
  while (taken.includes(`${base}_${number}`)) number++;
  return `${base}_${number}`;
}
