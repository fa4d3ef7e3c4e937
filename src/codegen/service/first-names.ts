/** Where a line of the log would become a page. */
const longestList = 1000;

/** The log has one line for many things of a kind. */
export function firstNames(names: readonly string[], most = names.length): string {
  let length = 0;
  const first = names.slice(0, most).filter((name) => (length += name.length + 2) <= longestList);
  return [...first, ...(first.length < names.length ? ['…'] : [])].join(', ');
}
