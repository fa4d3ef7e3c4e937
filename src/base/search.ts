/** Blanks around the search and the case of letters don't count. An empty search finds everything. */
export function isFound(search: string, texts: readonly string[]): boolean {
  const term = search.trim().toLowerCase();
  return texts.some((text) => text.toLowerCase().includes(term));
}
