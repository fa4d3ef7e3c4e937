import { boundsOf, type Box, intersectRects, type Size } from '../../model/geometry/box.ts';
import { type CanvasScene, stageBox } from './canvas-scene.ts';
import type { CanvasView } from './canvas-view.ts';

/** Shadows and the like are drawn beside a widget, in display pixels. */
const reach = 200;

/** The display, whose picture others take as well, and what the canvas area shows around it. */
export function shownPart({ scale, ox, oy }: CanvasView, area: Size, display: Size): Box {
  const x = (display.w / 2 - ox - area.w / 2) / scale;
  const y = (display.h / 2 - oy - area.h / 2) / scale;
  const inArea = { x, y, w: area.w / scale, h: area.h / scale };
  return boundsOf([inArea, { x: 0, y: 0, ...display }]);
}

/** The ids of widgets of which nothing can be seen there, in drawing order. */
export function widgetsOutOfView(scene: CanvasScene, shown: Box): ReadonlySet<string> {
  const outside = new Set<string>();
  // What can be seen of the contents of each widget. Without an entry, nobody knows.
  const openings = new Map<string | null, Box>([[null, shown]]);
  for (const entry of scene.entries) {
    const { id, flags, styleChanges } = entry.widget;
    const opening = openings.get(entry.parentId);
    const isElsewhere = styleChanges?.some(({ property }) => /^trans(form|late)_/.test(property));
    if (!opening || isElsewhere || flags?.includes('overflow_visible')) continue;
    const seen = intersectRects(opening, grown(stageBox(entry)));
    if (seen.w === 0 || seen.h === 0) outside.add(id);
    openings.set(id, seen);
  }
  return outside;
}

function grown({ x, y, w, h }: Box): Box {
  return { x: x - reach, y: y - reach, w: w + 2 * reach, h: h + 2 * reach };
}
