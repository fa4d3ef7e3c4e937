import { type AreaContext, areaFor } from '../../design-kit/checks/layout/children-room.ts';
import { overlappingPairs } from '../../design-kit/checks/layout/close-pairs.ts';
import {
  groupByPage,
  isHidden,
  shownInLayout,
} from '../../design-kit/checks/layout/layout-widgets.ts';
import { placeInside, type Size } from '../../model/geometry/box.ts';
import type { WidgetNode, WidgetTree } from '../../model/widgets/widget-node.ts';

/**
 * Widgets that reach out of their parent or cover each other, by a key that stays the same while
 * the problem does. Stricter than the checks that a client sees: a fix must not even come close.
 */
export function geometryProblems(
  widgets: WidgetTree,
  room: Size,
  context: AreaContext,
  parent?: WidgetNode,
): readonly (readonly [key: string, message: string])[] {
  // A message that lies over others on purpose does so before a fix as well.
  const messages = widgets.filter((widget) => widget.type === 'lv_msgbox' && !isHidden(widget));
  const shown = [...shownInLayout(widgets), ...messages];
  const box = { x: 0, y: 0, w: room.w, h: room.h };
  const outside = shown
    .filter((widget) => placeInside(widget, box) !== 'inside')
    .map(({ id, varName }) => {
      const message = `${varName} would stick out of ${parent?.varName ?? 'the screen'}.`;
      return [`geometry:outside:${id}`, message] as const;
    });
  const overlaps = groupByPage(shown)
    .flatMap(overlappingPairs)
    .map(([a, b]) => {
      const key = `geometry:overlap:${[a.id, b.id].sort().join('|')}`;
      return [key, `${a.varName} would overlap ${b.varName}.`] as const;
    });
  const below = widgets
    .filter((widget) => widget.children.length > 0)
    .flatMap((widget) => {
      const { content } = areaFor(widget, context);
      return geometryProblems(widget.children, content, context, widget);
    });
  return [...outside, ...overlaps, ...below];
}
