import { type AreaContext, areaFor } from '../../design-kit/checks/layout/children-room.ts';
import { overlappingPairs, type Pair } from '../../design-kit/checks/layout/close-pairs.ts';
import {
  groupByPage,
  isHidden,
  shownInLayout,
} from '../../design-kit/checks/layout/layout-widgets.ts';
import { placeInside, type Size } from '../../model/geometry/box.ts';
import type { WidgetNode, WidgetTree } from '../../model/widgets/widget-node.ts';

type GeometryProblem = readonly [key: string, message: string];

/**
 * Widgets that reach out of their parent or cover each other, by a key that stays the same while
 * the problem does. Stricter than the checks that a client sees: a fix must not even come close.
 */
export function geometryProblems(
  widgets: WidgetTree,
  room: Size,
  context: AreaContext,
  parent?: WidgetNode,
): readonly GeometryProblem[] {
  const siblings = takingRoom(widgets);
  const below = widgets
    .filter((widget) => widget.children.length > 0)
    .flatMap((widget) => {
      const { content } = areaFor(widget, context);
      return geometryProblems(widget.children, content, context, widget);
    });
  return [
    ...outsideProblems(siblings, room, parent),
    ...groupByPage(siblings).flatMap(overlappingPairs).map(overlapProblem),
    ...below,
  ];
}

/** The problems that depend on the place of one widget. */
export function geometryProblemsOf(
  id: string,
  widgets: WidgetTree,
  room: Size,
  context: AreaContext,
  parent?: WidgetNode,
): readonly GeometryProblem[] {
  const widget = widgets.find((each) => each.id === id);
  if (!widget) {
    return widgets.flatMap((each) => {
      if (each.children.length === 0) return [];
      return geometryProblemsOf(id, each.children, areaFor(each, context).content, context, each);
    });
  }
  const children = takingRoom(widget.children);
  const inside = outsideProblems(children, areaFor(widget, context).content, widget);
  const siblings = takingRoom(widgets);
  const at = siblings.indexOf(widget);
  if (at < 0) return inside;
  const overlaps = siblings.flatMap((other, index) => {
    const isOnPage = (other.parentSlot ?? 0) === (widget.parentSlot ?? 0);
    if (index === at || !isOnPage || placeInside(other, widget) === 'outside') return [];
    return [overlapProblem(index < at ? [other, widget] : [widget, other])];
  });
  return [...outsideProblems([widget], room, parent), ...overlaps, ...inside];
}

/** A message that lies over others on purpose does so before a fix as well. */
function takingRoom(widgets: WidgetTree): readonly WidgetNode[] {
  const messages = widgets.filter((widget) => widget.type === 'lv_msgbox' && !isHidden(widget));
  return [...shownInLayout(widgets), ...messages];
}

function outsideProblems(
  widgets: readonly WidgetNode[],
  room: Size,
  parent: WidgetNode | undefined,
): readonly GeometryProblem[] {
  const box = { x: 0, y: 0, w: room.w, h: room.h };
  return widgets
    .filter((widget) => placeInside(widget, box) !== 'inside')
    .map(({ id, varName }) => [
      `geometry:outside:${id}`,
      `${varName} would stick out of ${parent?.varName ?? 'the screen'}.`,
    ]);
}

function overlapProblem([a, b]: Pair<WidgetNode>): GeometryProblem {
  const key = `geometry:overlap:${[a.id, b.id].sort().join('|')}`;
  return [key, `${a.varName} would overlap ${b.varName}.`];
}
