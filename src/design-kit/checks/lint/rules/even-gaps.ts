import { groupBy } from '../../../../base/lists.ts';
import type { WidgetNode } from '../../../../model/widgets/widget-node.ts';

type Axis = 'x' | 'y';

/** Where a widget begins and how long it is, along one axis. */
type Span = readonly [start: number, length: number];

/**
 * The siblings in a row or column whose gaps are even, but would no longer be when each of them is
 * changed by itself.
 */
export function losingEvenGaps(
  siblings: readonly WidgetNode[],
  axis: Axis,
  changed: (widget: WidgetNode) => Span,
): ReadonlySet<WidgetNode> {
  const spanOf = ({ x, y, w, h }: WidgetNode): Span => (axis === 'x' ? [x, w] : [y, h]);
  return new Set(
    [...groupBy(siblings, laneAlong(axis)).values()].flatMap((lane) => {
      const sorted = [...lane].sort((a, b) => a[axis] - b[axis]);
      const losing = losingInLane(sorted.map(spanOf), sorted.map(changed));
      return sorted.filter((_, at) => losing.has(at));
    }),
  );
}

function losingInLane(now: readonly Span[], changed: readonly Span[]): ReadonlySet<number> {
  const losing = new Set<number>();
  let known: number;
  do {
    known = losing.size;
    // What stays as it is may cost its neighbours their gaps.
    const then = changed.map((span, at) => (losing.has(at) && now[at]) || span);
    for (const count of [2, 3]) {
      for (let [at, end] = [0, count]; end <= now.length; at++, end++) {
        if (!hasEvenGaps(now.slice(at, end)) || hasEvenGaps(then.slice(at, end))) continue;
        for (let each = at; each < end; each++) losing.add(each);
      }
    }
  } while (losing.size > known);
  return losing;
}

/** The siblings that are as long as another one in their row or column. */
export function equallyLong(siblings: readonly WidgetNode[], axis: Axis): ReadonlySet<WidgetNode> {
  const laneOf = laneAlong(axis);
  const laneAndLength = (widget: WidgetNode) =>
    `${laneOf(widget)} ${axis === 'x' ? widget.w : widget.h}`;
  const groups = [...groupBy(siblings, laneAndLength).values()];
  return new Set(groups.filter(({ length }) => length > 1).flat());
}

/** Tells the rows, or the columns, of siblings apart. */
const laneAlong =
  (axis: Axis) =>
  ({ x, y, w, h, parentSlot = 0 }: WidgetNode) =>
    axis === 'x' ? `${parentSlot} ${y} ${h}` : `${parentSlot} ${x} ${w}`;

function hasEvenGaps(spans: readonly Span[]): boolean {
  const gaps = spans.slice(1).map(([start], at) => {
    const [before, length] = spans[at] ?? [0, 0];
    return start - before - length;
  });
  const [gap = -1, next] = gaps;
  if (next !== undefined) return gap >= 0 && gap === next;
  // Two of one size stand as far apart as everything else does.
  const areAlike = spans.every(([, length]) => length === spans[0]?.[1]);
  return gap === 0 || (areAlike && gap > 0 && gap % 4 === 0);
}
