import type { WidgetPlacement } from '../../model/geometry/alignment.ts';
import type { Box } from '../../model/geometry/box.ts';
import type { DropContainer } from '../../model/geometry/drop-container.ts';
import type { RenderEntry } from '../../model/geometry/render-list.ts';
import { type Guide, type GuideCandidate, snapBoxToGuides } from '../../model/geometry/snapping.ts';
import type { WidgetTree } from '../../model/widgets/widget-node.ts';
import { outermostWidgets } from '../state/selected-widgets.ts';
import { type CanvasScene, guideCandidates, spanOf, stageBox } from './canvas-scene.ts';

/** Widgets that follow the pointer, as they lay when it took them. */
export interface WidgetDrag {
  /** The widget under the pointer. */
  readonly entry: RenderEntry;
  /** Those that get a new place. What lies in them goes along. */
  readonly ids: readonly string[];
  readonly isGroup: boolean;
  /** All that moves on the stage. */
  readonly movingIds: ReadonlySet<string>;
  /** Around all of them, on the stage. */
  readonly bounds: Box;
  readonly candidates: readonly GuideCandidate[];
}

/** Drags one widget, or the whole selection when the widget is one of several selected. */
export function beginWidgetDrag(
  scene: CanvasScene,
  tree: WidgetTree,
  selectedIds: readonly string[],
  id: string,
): WidgetDrag | undefined {
  const entry = scene.byId.get(id);
  if (!entry) return undefined;
  const isGroup = selectedIds.length > 1 && selectedIds.includes(id);
  const ids = isGroup ? outermostWidgets(tree, new Set(selectedIds)).map((top) => top.id) : [id];
  const movingIds = withDescendants(scene, ids);
  return {
    entry,
    ids,
    isGroup,
    movingIds,
    bounds: spanOf(scene, ids) ?? stageBox(entry),
    candidates: guideCandidates(scene, entry).filter(
      (candidate) => candidate.id === undefined || !movingIds.has(candidate.id),
    ),
  };
}

function withDescendants({ entries }: CanvasScene, ids: readonly string[]): ReadonlySet<string> {
  const found = new Set(ids);
  // Parents come before their children.
  for (const { widget, parentId } of entries) {
    if (parentId !== null && found.has(parentId)) found.add(widget.id);
  }
  return found;
}

export interface WidgetDragStep {
  /** In whole display pixels, so that a drop moves nothing any more. */
  readonly dx: number;
  readonly dy: number;
  readonly guides: readonly Guide[];
}

/** Where a pointer movement brings the widgets, in display pixels. */
export function dragWidgets(drag: WidgetDrag, dx: number, dy: number): WidgetDragStep {
  const { widget } = drag.entry;
  // A press alone must not pull the widget to a guide nearby.
  if (Math.round(dx) === 0 && Math.round(dy) === 0) return { dx: 0, dy: 0, guides: [] };
  const snap = snapBoxToGuides(movedBox(drag.bounds, dx, dy), drag.candidates);
  return {
    dx: Math.round(widget.x + dx + snap.dx) - widget.x,
    dy: Math.round(widget.y + dy + snap.dy) - widget.y,
    guides: snap.guides,
  };
}

export function movedBox(box: Box, dx: number, dy: number): Box {
  return { ...box, x: box.x + dx, y: box.y + dy };
}

/** Where a dropped widget belongs: in the container under it, or on the top level. */
export interface WidgetDrop extends WidgetPlacement {
  readonly parentId: string | null;
}

export function dropWidget(
  { entry }: WidgetDrag,
  dx: number,
  dy: number,
  container: DropContainer | undefined,
  frame: Box,
): WidgetDrop {
  const { widget, offsetX, offsetY } = entry;
  const { id, originX, originY } = container ?? { id: null, originX: frame.x, originY: frame.y };
  return {
    id: widget.id,
    parentId: id,
    x: offsetX + widget.x + dx - originX,
    y: offsetY + widget.y + dy - originY,
  };
}
