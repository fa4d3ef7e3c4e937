import { oncePerRecord } from '../../../base/once-per-record.ts';
import type { Box } from '../../../model/geometry/box.ts';
import { childArea } from '../../../model/geometry/child-area.ts';
import { pagedContainerTypes } from '../../../model/geometry/paged-containers.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { isContainerWidget } from '../../../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { TextContext } from '../device/text-context.ts';

/** What it takes to tell where children lie. */
export type AreaContext = Pick<TextContext, 'themeDisplay' | 'typographies'>;

/** Where a container shows its children. All boxes are in their coordinates, which begin in its padding. */
export interface ChildrenRoom {
  /** What is drawn outside of it is cut off. */
  readonly view: Box;
  /** What reaches out of it is cut off or makes the container scroll. */
  readonly free: Box;
}

/** For children that can be seen together. Absent for widgets that aren't made to hold others. */
export function childrenRoom(
  container: WidgetNode,
  children: readonly WidgetNode[],
  context: AreaContext,
): ChildrenRoom | undefined {
  if (!isContainerWidget(container.type)) return undefined;
  const { content, view } = areaFor(container, context);
  const [x, y] = [view.x - content.x, view.y - content.y];
  if (pagedContainerTypes.includes(container.type)) {
    // A page always scrolls, and shows a bar as soon as its contents reach into its padding.
    const lowest = Math.max(...children.map((child) => child.y + child.h));
    const isLong = lowest > 2 * content.h;
    return {
      view: { x, y, w: view.w, h: isLong ? Infinity : view.h },
      free: { x, y, w: content.w - x, h: isLong ? Infinity : content.h - y },
    };
  }
  const isScrolled = propsOf(container, 'lv_obj').scrollbar_mode !== 'OFF';
  const { w, h } = isScrolled ? { w: Infinity, h: Infinity } : view;
  const room = { x, y, w: w + unnoticed, h: h + unnoticed };
  return { view: room, free: room };
}

/** In pixels. Contents as large as their container are cut by its border, and look right. */
export const unnoticed = 3;

/** Where LVGL puts the children of a widget: the same record as long as nothing changes. */
export const areaFor = (widget: WidgetNode, { themeDisplay, typographies }: AreaContext) =>
  knownArea(widget, themeDisplay.resolution, themeDisplay.versionId, typographies);

const knownArea = oncePerRecord(
  (
    widget: WidgetNode,
    resolution: number,
    versionId: string | undefined,
    typographies: TextContext['typographies'],
  ) => childArea(widget, resolution, versionId, { typographies }),
);
