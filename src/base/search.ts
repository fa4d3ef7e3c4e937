/** Blanks around the search and the case of letters don't count. An empty search finds everything. */
export function isFound(search: string, texts: readonly string[]): boolean {
  const term = search.trim().toLowerCase();
  return texts.some((text) => text.toLowerCase().includes(term));
}

/** Whether the text has the letters of the query in their order, with any others between them. */
export function subsequenceMatch(query: string, text: string): boolean {
  const letters = text.toLowerCase();
  let from = 0;
  return [...query.toLowerCase()].every((letter) => {
    const at = letters.indexOf(letter, from);
    from = at + letter.length;
    return at >= 0;
  });
}
