import type { Box } from '../../../model/geometry/box.ts';

/** Two of a list, the earlier one first. */
export type Pair<Item> = readonly [Item, Item];

/** The pairs of boxes with a size that overlap, in the order of the list. */
export function overlappingPairs<Item extends Box>(items: readonly Item[]): readonly Pair<Item>[] {
  const meetAcross = (a: Item, b: Item) => a.x < b.x + b.w && b.x < a.x + a.w;
  return pairsInReach(
    items,
    ({ y }) => y,
    ({ y, h }) => [y, y + h],
  ).filter(([a, b]) => meetAcross(a, b));
}

/**
 * The pairs in which one item begins within the reach of the other, in the order of the list. They
 * are found by sorting: to compare each with each takes too long on a full screen.
 */
export function pairsInReach<Item>(
  items: readonly Item[],
  beginOf: (item: Item) => number,
  /** Up to here, without the end; not before the item's own beginning. */
  reachOf: (item: Item) => readonly [from: number, to: number],
): readonly Pair<Item>[] {
  const sorted = items
    .map((item, index) => ({ item, index, begin: beginOf(item) }))
    .sort((a, b) => a.begin - b.begin);
  const pairs: Pair<(typeof sorted)[number]>[] = [];
  sorted.forEach((one, rank) => {
    const [from, to] = reachOf(one.item);
    for (let at = Math.max(rank + 1, firstFrom(sorted, from)); at < sorted.length; at++) {
      const other = sorted[at];
      if (!other || other.begin >= to) break;
      pairs.push(one.index < other.index ? [one, other] : [other, one]);
    }
  });
  return pairs
    .sort(([a, b], [c, d]) => a.index - c.index || b.index - d.index)
    .map(([a, b]) => [a.item, b.item]);
}

function firstFrom(sorted: readonly { readonly begin: number }[], from: number): number {
  let [low, high] = [0, sorted.length];
  while (low < high) {
    const middle = (low + high) >> 1;
    if ((sorted[middle]?.begin ?? Infinity) < from) low = middle + 1;
    else high = middle;
  }
  return low;
}
