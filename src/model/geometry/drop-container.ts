import type { TextFonts } from '../typographies/line-height.ts';
import { isContainerWidget } from '../widgets/widget-catalogue.ts';
import type { WidgetNode, WidgetTree } from '../widgets/widget-node.ts';
import type { Box, Point } from './box.ts';
import { childArea } from './child-area.ts';
import { type ActiveSlots, lacksPages, shownChildren } from './paged-containers.ts';

/** A container with the place of its children's x 0, y 0. */
export interface DropContainer {
  readonly id: string;
  /** In a turned container, as if it were turned back about the point that was asked for. */
  readonly originX: number;
  readonly originY: number;
}

/** What the search has to know besides the widgets. */
export interface DropSearch {
  /** Where the tree begins, in the point's coordinates. */
  readonly origin: Point;
  /** The widget that is dragged. */
  readonly excludedId: string | null;
  readonly activeSlots: ActiveSlots;
  readonly dispRes: number;
  readonly versionId: string | undefined;
  readonly fonts?: TextFonts;
  /** Where a point lies in a turned widget, once the widget at `corner` is turned back. */
  readonly turnBack?: (widget: WidgetNode, corner: Point, point: Point) => Point;
}

/** The topmost, innermost container under a point. */
export function findDropContainer(
  tree: WidgetTree,
  target: Point,
  { origin, excludedId, activeSlots, dispRes, versionId, fonts, turnBack }: DropSearch,
): DropContainer | undefined {
  return search(tree, origin, target);

  function search(siblings: WidgetTree, start: Point, point: Point): DropContainer | undefined {
    for (let index = siblings.length - 1; index >= 0; index--) {
      const widget = siblings[index];
      if (!widget || widget.hidden || widget.id === excludedId) continue;
      const isContainer = isContainerWidget(widget.type) && !lacksPages(widget);
      if (!isContainer && widget.children.length === 0) continue;
      const corner = { x: start.x + widget.x, y: start.y + widget.y };
      const inner = turnBack ? turnBack(widget, corner, point) : point;
      const isHit = isContainer && isInBox(inner, { ...corner, w: widget.w, h: widget.h });
      if (!isHit && widget.children.length === 0) continue;

      // Children may reach out of their container, so they are searched wherever the point is.
      const { content } = childArea(widget, dispRes, versionId, fonts);
      const childStart = { x: corner.x + content.x, y: corner.y + content.y };
      const inside = search(shownChildren(widget, activeSlots), childStart, inner);
      if (inside) return inside;
      if (isHit) {
        return {
          id: widget.id,
          originX: childStart.x + (target.x - inner.x),
          originY: childStart.y + (target.y - inner.y),
        };
      }
    }
    return undefined;
  }
}

function isInBox(point: Point, { x, y, w, h }: Box): boolean {
  return point.x >= x && point.x < x + w && point.y >= y && point.y < y + h;
}
