/** Where a sentence would become a page. */
const longestList = 1000;

/** The first of many names, for a sentence that would get too long with all of them. */
export function firstNames(names: readonly string[], most = names.length): string {
  let length = 0;
  const first = names.slice(0, most).filter((name) => (length += name.length + 2) <= longestList);
  return [...first, ...(first.length < names.length ? ['...'] : [])].join(', ');
}
