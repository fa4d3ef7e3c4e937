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
export function isInMiddle(placed: PlacedWidget): boolean {
  return rowAround(placed) !== undefined;
}

export function placeOfHeight(placed: PlacedWidget, h: number): Pick<Box, 'y' | 'h'> {
  const row = rowAround(placed);
  return { h, y: row ? row.y + Math.floor((row.h - h) / 2) : placed.widget.y };
}

/** Its parent or the bar that it lies on, when it stands in the middle of that. */
function rowAround({ widget, place, base }: PlacedWidget): Pick<Box, 'y' | 'h'> | undefined {
  const rows = [...(place.isScreen ? [] : [{ y: 0, h: place.room.h }]), ...(base ? [base] : [])];
  return rows.find(({ y, h }) => 2 * (widget.y - y) + widget.h === h);
}
