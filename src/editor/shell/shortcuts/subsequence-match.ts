/** Whether the text has the letters of the query in their order, with any others between them. */
export function subsequenceMatch(query: string, text: string): boolean {
  const wanted = query.toLowerCase();
  let found = 0;
  for (const letter of text.toLowerCase()) if (letter === wanted[found]) found++;
  return found === wanted.length;
}
