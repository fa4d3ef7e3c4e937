import { placeInside, type Size } from '../../../model/geometry/box.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { TextContext } from '../device/text-context.ts';
import { areaFor, childrenRoom } from './children-room.ts';

/** A widget that doesn't lie wholly on the display or in its container. */
export interface OutOfBounds {
  readonly widget: WidgetNode;
  /** Nothing of it can be seen. */
  readonly isOutside: boolean;
  /** What it should lie in, in words. Absent: on the display. */
  readonly container?: string;
  readonly severity: 'warning' | 'info';
}

/** Of siblings that can be seen together. */
export function findOutOfBounds(
  siblings: readonly WidgetNode[],
  parent: WidgetNode | undefined,
  display: Size,
  context: TextContext,
): readonly OutOfBounds[] {
  const room = parent ? childrenRoom(parent, siblings, context)?.free : { x: 0, y: 0, ...display };
  if (!room) return [];
  const container = parent && containerText(parent, context);
  return siblings.flatMap((widget) => {
    const place = placeInside(widget, room);
    if (place === 'inside') return [];
    const isOutside = place === 'outside';
    // A plain container may cut something on purpose.
    const isMeant = !isOutside && parent?.type === 'lv_obj';
    return { widget, isOutside, container, severity: isMeant ? 'info' : 'warning' } as const;
  });
}

function containerText(parent: WidgetNode, context: TextContext): string {
  const { type, varName, w, h } = parent;
  if (type === 'lv_obj') return `its container ${varName} (${w}x${h})`;
  const { content } = areaFor(parent, context);
  return `the ${content.w}x${content.h} content area of ${varName}`;
}
