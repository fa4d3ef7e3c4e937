/** The disk takes about as long for many files as for one, but each needs an open handle. */
const atOnce = 16;

/** Works on all items, also after one has failed. Answers those that went well. */
export async function tryEach<Item>(
  items: readonly Item[],
  work: (item: Item) => Promise<unknown>,
): Promise<{ readonly done: readonly Item[]; readonly errors: readonly unknown[] }> {
  const done: Item[] = [];
  const errors: unknown[] = [];
  const workOn = (item: Item) =>
    work(item).then(
      () => done.push(item),
      (error: unknown) => errors.push(error),
    );
  for (let start = 0; start < items.length; start += atOnce) {
    await Promise.all(items.slice(start, start + atOnce).map(workOn));
  }
  return { done, errors };
}
