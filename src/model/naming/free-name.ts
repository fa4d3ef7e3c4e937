/** The name, or the name with the first number that makes it free. */
export function freeName(
  name: string,
  isTaken: (name: string) => boolean,
  firstNumber = 2,
): string {
  if (!isTaken(name)) return name;
  let number = firstNumber;
  while (isTaken(`${name}_${number}`)) number++;
  return `${name}_${number}`;
}
