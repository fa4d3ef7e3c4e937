/** Like `map`, but the same list when every element stayed the same. */
export function mapSame<T>(list: readonly T[], change: (item: T) => T): readonly T[] {
  const changed = list.map(change);
  return changed.every((item, index) => item === list[index]) ? list : changed;
}

/** Like `filter`, but the same list when every element was kept. */
export function filterSame<T>(list: readonly T[], keep: (item: T) => boolean): readonly T[] {
  const kept = list.filter(keep);
  return kept.length === list.length ? list : kept;
}

/** Whether two lists have the same elements, or such as are alike, in the same order. */
export function isSameList<T>(
  a: readonly T[],
  b: readonly T[],
  isAlike: (a: T, b: T) => boolean = () => false,
): boolean {
  return (
    a.length === b.length && a.every((item, index) => item === b[index] || isAlike(item, b[index]!))
  );
}

/** The groups stand in the order of their first items. */
export function groupBy<T>(
  items: Iterable<T>,
  keyOf: (item: T) => string,
): Map<string, [T, ...T[]]> {
  const groups = new Map<string, [T, ...T[]]>();
  for (const item of items) {
    const key = keyOf(item);
    const group = groups.get(key);
    if (group) group.push(item);
    else groups.set(key, [item]);
  }
  return groups;
}

/** The items with this one when it was missing, without it when it was there. */
export function toggled<T>(items: ReadonlySet<T>, item: T): ReadonlySet<T> {
  const changed = new Set(items);
  if (!changed.delete(item)) changed.add(item);
  return changed;
}
