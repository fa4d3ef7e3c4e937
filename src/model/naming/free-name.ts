/** The name, or the name with the first number that makes it free. */
export function freeName(
  name: string,
  isTaken: (name: string) => boolean,
  firstNumber = 2,
): string {
  return isTaken(name) ? numberedName(`${name}_`, isTaken, firstNumber) : name;
}

/** `taken` holds names in lower case. */
export function uniqueNameNoCase(name: string, taken: ReadonlySet<string>): string {
  return freeName(name, (wanted) => taken.has(wanted.toLowerCase()), 1);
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

/** "icons/logo.png" with 2 is "icons/logo_2.png". */
export const numberedFilePath = (path: string, number: number): string =>
  // What begins with a dot is a name, not an extension.
  path.replace(/(?<=[^/])(\.[^./]*)?$/, `_${number}$1`);
