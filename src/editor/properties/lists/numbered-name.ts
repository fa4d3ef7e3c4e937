/** The first of "tab_3", "tab_4" and so on that no other entry has. */
export function numberedName(
  stem: string,
  firstNumber: number,
  takenNames: readonly (string | undefined)[],
): string {
  let number = firstNumber;
  while (takenNames.includes(`${stem}${number}`)) number++;
  return `${stem}${number}`;
}
