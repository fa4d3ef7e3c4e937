/** Makes ids for new records. Tests put a counter in its place to get the same ids every time. */
export type IdSource = () => string;

let source: IdSource = () => crypto.randomUUID();

export const newId = (): string => source();

/** Runs with the given source until the returned function is called. */
export function replaceIdSource(next: IdSource): () => void {
  const previous = source;
  source = next;
  return () => {
    source = previous;
  };
}
