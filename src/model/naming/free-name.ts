/** The name, or the name with the first number that makes it free. */
export function freeName(
  name: string,
  isTaken: (name: string) => boolean,
  firstNumber = 2,
): string {
  return isTaken(name) ? numberedName(`${name}_`, isTaken, firstNumber) : name;
}

/** The stem with the first number that makes it free. */
export function numberedName(
  stem: string,
  isTaken: (name: string) => boolean,
  firstNumber = 1,
): string {
  let number = firstNumber;
  while (isTaken(`${stem}${number}`)) number++;
  return `${stem}${number}`;
}
