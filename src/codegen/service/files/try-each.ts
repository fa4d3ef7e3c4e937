/** The disk takes about as long for many files as for one, but each needs an open handle. */
const atOnce = 16;

export interface Outcome<Item, Result> {
  /** The items that went well, with what came of them. */
  readonly done: readonly Item[];
  readonly results: readonly Result[];
  readonly errors: readonly unknown[];
}

/** Works on all items, also after one has failed. */
export async function tryEach<Item, Result>(
  items: readonly Item[],
  work: (item: Item) => Promise<Result>,
): Promise<Outcome<Item, Result>> {
  const settled: PromiseSettledResult<Result>[] = [];
  for (let start = 0; start < items.length; start += atOnce) {
    settled.push(...(await Promise.allSettled(items.slice(start, start + atOnce).map(work))));
  }
  return {
    done: items.filter((_, index) => settled[index]?.status === 'fulfilled'),
    results: settled.flatMap((one) => (one.status === 'fulfilled' ? [one.value] : [])),
    errors: settled.flatMap((one) => (one.status === 'rejected' ? [one.reason] : [])),
  };
}
