import type { Box } from '../../../../model/geometry/box.ts';
import type { WidgetNode } from '../../../../model/widgets/widget-node.ts';
import type { LintFix } from '../lint-finding.ts';
import type { PlacedWidget } from './rule.ts';

/** Another place or size for the widget. */
export function placeFix(widget: WidgetNode, place: Partial<Box>): LintFix {
  const changes = Object.entries(place).filter(
    ([key, value]) => widget[key as keyof Box] !== value,
  );
  return { tool: 'widget_update', args: { id: widget.id, ...Object.fromEntries(changes) } };
}

/** Whether it stands in the middle of a row, where it stays when it gets higher. */
export function isInMiddle({ widget: { y, h }, place }: PlacedWidget): boolean {
  return !place.isScreen && 2 * y + h === place.room.h;
}

export function placeOfHeight(placed: PlacedWidget, h: number): Pick<Box, 'y' | 'h'> {
  const { widget, place } = placed;
  return { h, y: isInMiddle(placed) ? Math.floor((place.room.h - h) / 2) : widget.y };
}
