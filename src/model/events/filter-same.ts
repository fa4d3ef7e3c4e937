/** Like `filter`, but the same list when every element was kept. */
export function filterSame<T>(list: readonly T[], keep: (item: T) => boolean): readonly T[] {
  const kept = list.filter(keep);
  return kept.length === list.length ? list : kept;
}
