/** The first of many names, for a sentence that would get too long with all of them. */
export function firstNames(names: readonly string[], most: number): string {
  return `${names.slice(0, most).join(', ')}${names.length > most ? ', ...' : ''}`;
}
