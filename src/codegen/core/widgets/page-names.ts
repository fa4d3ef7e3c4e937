/** The names of the pages that are made: the default ones when none is named. */
export function pageNames(
  names: readonly string[] | undefined,
  defaultNames: readonly string[],
): readonly string[] {
  const named = (names ?? []).map((name) => name.trim()).filter((name) => name);
  return named.length > 0 ? named : defaultNames;
}
