import { menuPageLayout } from '../lvgl/theme-layout.ts';
import type { TextFonts } from '../typographies/line-height.ts';
import type { WidgetNode, WidgetTree } from '../widgets/widget-node.ts';
import { type Box, intersectRects, type Point } from './box.ts';
import { childArea } from './child-area.ts';
import { type ActiveSlots, shownChildren } from './paged-containers.ts';

/** A widget that is drawn; its top left corner is at (offsetX + x, offsetY + y). */
export interface RenderEntry extends RenderPlace {
  readonly widget: WidgetNode;
}

/** What the children of one parent have in common. */
interface RenderPlace {
  /** Where x 0, y 0 of the parent's content lies. */
  readonly offsetX: number;
  readonly offsetY: number;
  /** None at the top level. */
  readonly parentId: string | null;
  /** Nothing is drawn outside of it. Absent when no ancestor clips. */
  readonly clip?: Box;
}

/** The widgets of a tree in drawing order, from bottom to top. */
export function buildRenderList(
  tree: WidgetTree,
  activeSlots: ActiveSlots,
  dispRes: number,
  versionId: string | undefined,
  origin: Point = { x: 0, y: 0 },
  fonts?: TextFonts,
): RenderEntry[] {
  const entries: RenderEntry[] = [];
  addSiblings(tree, { offsetX: origin.x, offsetY: origin.y, parentId: null });
  return entries;

  function addSiblings(siblings: WidgetTree, place: RenderPlace): void {
    for (const widget of siblings) {
      if (widget.hidden) continue;
      entries.push({ widget, ...place });
      if (widget.children.length === 0) continue;

      const x = place.offsetX + widget.x;
      const y = place.offsetY + widget.y;
      const { content } = childArea(widget, dispRes, versionId, fonts);
      const opening = contentOpening(widget, x, y);
      addSiblings(shownChildren(widget, activeSlots), {
        offsetX: x + content.x,
        offsetY: y + content.y,
        parentId: widget.id,
        clip: opening ? intersectRects(place.clip, opening) : place.clip,
      });
    }
  }

  /** What a widget at (x, y) lets its children be seen through, if it clips them. */
  function contentOpening(widget: WidgetNode, x: number, y: number): Box | undefined {
    if (widget.type === 'lv_menu') {
      const { page } = menuPageLayout(widget, dispRes, versionId);
      return { ...page, x: x + page.x, y: y + page.y };
    }
    return widget.componentId ? { x, y, w: widget.w, h: widget.h } : undefined;
  }
}

/** The widget carries LVGL's own hidden flag: it is drawn, unlike one with the `hidden` field. */
export function hasHiddenFlag(widget: WidgetNode): boolean {
  return widget.flags?.includes('hidden') === true;
}
