/** The log has one line for many things of a kind. */
export function firstNames(names: readonly string[], most = 5): string {
  const first = names.slice(0, most).join(', ');
  return names.length > most ? `${first}, …` : first;
}
