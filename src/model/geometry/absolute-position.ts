import type { Point } from './box.ts';
import type { TextFonts } from '../typographies/line-height.ts';
import type { WidgetTree } from '../widgets/widget-node.ts';
import { childArea } from './child-area.ts';

/** Where a widget lies when the tree starts at (x0, y0); hidden ones and all pages count. */
export function absolutePosition(
  tree: WidgetTree,
  id: string,
  x0 = 0,
  y0 = 0,
  dispRes = 480,
  versionId: string | undefined,
  fonts?: TextFonts,
): Point | undefined {
  for (const widget of tree) {
    const x = x0 + widget.x;
    const y = y0 + widget.y;
    if (widget.id === id) return { x, y };
    const inside = absolutePosition(widget.children, id, x, y, dispRes, versionId, fonts);
    if (inside) {
      // Only the ancestors' contents are looked up, not those of every widget that is passed.
      const { content } = childArea(widget, dispRes, versionId, fonts);
      return { x: inside.x + content.x, y: inside.y + content.y };
    }
  }
  return undefined;
}
