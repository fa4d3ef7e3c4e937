import { isContainerWidget } from '../widgets/widget-catalogue.ts';
import type { WidgetTree } from '../widgets/widget-node.ts';
import { childArea } from './child-area.ts';
import { type ActiveSlots, shownChildren } from './paged-containers.ts';

/** A container with the place of its children's x 0, y 0. */
export interface DropContainer {
  readonly id: string;
  readonly originX: number;
  readonly originY: number;
}

/**
 * The topmost, innermost container under a point; `excludedId` is the widget being dragged. The
 * tree starts at (originX, originY), in the point's coordinates.
 */
export function findDropContainer(
  tree: WidgetTree,
  x: number,
  y: number,
  excludedId: string | null,
  activeSlots: ActiveSlots = {},
  originX = 0,
  originY = 0,
  dispRes = 480,
  versionId: string | undefined,
): DropContainer | undefined {
  return search(tree, originX, originY);

  function search(siblings: WidgetTree, left: number, top: number): DropContainer | undefined {
    for (let index = siblings.length - 1; index >= 0; index--) {
      const widget = siblings[index];
      if (!widget || widget.hidden || widget.id === excludedId) continue;
      const boxX = left + widget.x;
      const boxY = top + widget.y;
      const isUnderPoint = x >= boxX && x < boxX + widget.w && y >= boxY && y < boxY + widget.h;
      const isHit = isUnderPoint && isContainerWidget(widget.type);
      if (!isHit && widget.children.length === 0) continue;

      // Children may reach out of their container, so they are searched wherever the point is.
      const { content } = childArea(widget, dispRes, versionId);
      const originX = boxX + content.x;
      const originY = boxY + content.y;
      const inside = search(shownChildren(widget, activeSlots), originX, originY);
      if (inside) return inside;
      if (isHit) return { id: widget.id, originX, originY };
    }
    return undefined;
  }
}
