import { type Box, placeInside } from '../../../model/geometry/box.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { TextContext } from '../device/text-context.ts';
import { overlappingPairs } from './close-pairs.ts';
import { visibleBox } from './visible-box.ts';

/** Two siblings that cover each other. */
export interface Overlap {
  readonly smaller: WidgetNode;
  readonly larger: WidgetNode;
  /** What both cover, and that as a share of the smaller one. */
  readonly area: number;
  readonly share: number;
}

/**
 * Which siblings lie over each other, in the order of the list. Labels may reach over
 * others as long as their texts don't.
 */
export function findOverlaps(
  siblings: readonly WidgetNode[],
  texts: TextContext,
): readonly Overlap[] {
  const visible = new Map<WidgetNode, Box>();
  const visiblePart = (widget: WidgetNode) => {
    const box = visible.get(widget) ?? visibleBox(widget, texts);
    visible.set(widget, box);
    return box;
  };
  const covering = overlappingPairs(siblings).filter(
    ([a, b]) => placeInside(visiblePart(a), visiblePart(b)) !== 'outside',
  );
  return covering.map(([a, b]) => {
    const [smaller, larger] = b.w * b.h < a.w * a.h ? [b, a] : [a, b];
    const across = Math.min(a.x + a.w, b.x + b.w) - Math.max(a.x, b.x);
    const down = Math.min(a.y + a.h, b.y + b.h) - Math.max(a.y, b.y);
    const area = across * down;
    return { smaller, larger, area, share: area / (smaller.w * smaller.h) };
  });
}
