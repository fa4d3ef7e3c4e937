import type { TextFonts } from '../typographies/line-height.ts';
import type { WidgetTree } from '../widgets/widget-node.ts';
import type { Point } from './box.ts';
import { childArea } from './child-area.ts';

/** Where a widget lies when the tree starts at `origin`; hidden ones and all pages count. */
export function absolutePosition(
  tree: WidgetTree,
  id: string,
  dispRes: number,
  versionId: string | undefined,
  fonts?: TextFonts,
  origin: Point = { x: 0, y: 0 },
): Point | undefined {
  for (const widget of tree) {
    const place = { x: origin.x + widget.x, y: origin.y + widget.y };
    if (widget.id === id) return place;
    const inside = absolutePosition(widget.children, id, dispRes, versionId, fonts, place);
    if (inside) {
      // Only the ancestors' contents are looked up, not those of every widget that is passed.
      const { content } = childArea(widget, dispRes, versionId, fonts);
      return { x: inside.x + content.x, y: inside.y + content.y };
    }
  }
  return undefined;
}
