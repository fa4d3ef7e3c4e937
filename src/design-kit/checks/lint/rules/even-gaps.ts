import { groupBy } from '../../../../base/lists.ts';
import type { WidgetNode } from '../../../../model/widgets/widget-node.ts';

/** Where a widget begins and how long it is, along one axis. */
type Span = readonly [start: number, length: number];

/**
 * The siblings that stand as far from their one neighbour in a row or column as from the other, but no
 * longer would when each of them is changed by itself.
 */
export function losingEvenGaps(
  siblings: readonly WidgetNode[],
  axis: 'x' | 'y',
  changed: (widget: WidgetNode) => Span,
): ReadonlySet<WidgetNode> {
  const spanOf = ({ x, y, w, h }: WidgetNode): Span => (axis === 'x' ? [x, w] : [y, h]);
  const laneOf = ({ x, y, w, h, parentSlot = 0 }: WidgetNode) =>
    String([parentSlot, ...(axis === 'x' ? [y, h] : [x, w])]);
  const losing = new Set<WidgetNode>();
  for (const lane of groupBy(siblings, laneOf).values()) {
    const sorted = [...lane].sort((a, b) => a[axis] - b[axis]);
    sorted.slice(2).forEach((last, at) => {
      const three = [...sorted.slice(at, at + 2), last];
      if (hasEvenGaps(three.map(spanOf)) && !hasEvenGaps(three.map(changed))) {
        for (const widget of three) losing.add(widget);
      }
    });
  }
  return losing;
}

function hasEvenGaps(spans: readonly Span[]): boolean {
  const gaps = spans.slice(1).map(([start], at) => {
    const [before, length] = spans[at] ?? [0, 0];
    return start - before - length;
  });
  return gaps.every((gap) => gap > 0 && gap === gaps[0]);
}
