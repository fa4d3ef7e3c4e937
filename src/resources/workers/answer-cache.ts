import { largePartsOf } from './plain-data.ts';

/** Gives back the answer that is known under a key, or makes it. */
export type Remember = (key: string, make: () => Promise<unknown>) => Promise<unknown>;

/** Keeps answers up to a number of bytes; those that nobody has asked for longest go first. */
export function answerCache(maxBytes: number): Remember {
  /** In the order in which they were last asked for. */
  const known = new Map<string, { readonly answer: Promise<unknown>; bytes: number }>();

  const dropOldest = () => {
    let total = [...known.values()].reduce((sum, { bytes }) => sum + bytes, 0);
    for (const [key, { bytes }] of known) {
      if (total <= maxBytes) return;
      known.delete(key);
      total -= bytes;
    }
  };

  return (key, make) => {
    const entry = known.get(key) ?? { answer: make(), bytes: 0 };
    if (!known.delete(key)) {
      const measure = (answer: unknown) => {
        entry.bytes = largePartsOf(answer).reduce((sum, part) => sum + part.length, 0);
        dropOldest();
      };
      // What failed may work the next time.
      entry.answer.then(measure, () => known.delete(key));
    }
    known.set(key, entry);
    return entry.answer;
  };
}
