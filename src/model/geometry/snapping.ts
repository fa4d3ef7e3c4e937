import type { Box } from './box.ts';

/** A box whose edges and centre lines attract others, on the stage. */
export interface GuideCandidate extends Box {
  /** The widget's; a document frame has none. */
  readonly id?: string;
}

export type GuideOrientation = 'vertical' | 'horizontal';

/** A line across the stage: at x = position when vertical, at y = position when horizontal. */
export interface Guide {
  readonly orientation: GuideOrientation;
  readonly position: number;
}

export type ResizeCorner = 'nw' | 'ne' | 'sw' | 'se';

/** The widget's box, in its parent, when the resize began. */
export interface ResizeStart {
  readonly corner: ResizeCorner;
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** How near a line attracts a widget, in display pixels, whatever the zoom. */
const snapThreshold = 4;

/** Lines this near count as meeting. */
const guideTolerance = 0.5;

/** Where a box has its three lines along an axis: start, centre, end. */
const lineShares = [0, 0.5, 1];

/** How far a moving box goes to meet its neighbours, and the guides to draw. */
export function snapBoxToGuides(
  box: Box,
  candidates: readonly GuideCandidate[],
): { guides: Guide[]; dx: number; dy: number } {
  const dx = correction(box, 'vertical', candidates);
  const dy = correction(box, 'horizontal', candidates);
  const snapped = { ...box, x: box.x + dx, y: box.y + dy };
  const guides = [
    ...metGuides(snapped, 'vertical', candidates),
    ...metGuides(snapped, 'horizontal', candidates),
  ];
  return { guides, dx, dy };
}

/** Snaps one moving edge. */
export function snapCoordinate(
  orientation: GuideOrientation,
  value: number,
  candidates: readonly GuideCandidate[],
): { snapped: number; guides: Guide[] } {
  const line = nearestLine(value, orientation, candidates, snapThreshold);
  return line === undefined
    ? { snapped: value, guides: [] }
    : { snapped: line, guides: [{ orientation, position: line }] };
}

/** Snaps the two edges that a corner moves; the offsets lead from the parent to the stage. */
export function snapResizeBox(
  box: Box,
  start: ResizeStart,
  offsetX: number,
  offsetY: number,
  candidates: readonly GuideCandidate[],
): { next: Box; guides: Guide[] } {
  if (candidates.length === 0) return { next: box, guides: [] };
  const isWest = start.corner.endsWith('w');
  const isNorth = start.corner.startsWith('n');
  const right = start.x + start.width;
  const bottom = start.y + start.height;

  const edgeX = offsetX + box.x + (isWest ? 0 : box.w);
  const edgeY = offsetY + box.y + (isNorth ? 0 : box.h);
  const across = snapCoordinate('vertical', edgeX, candidates);
  const down = snapCoordinate('horizontal', edgeY, candidates);
  const x = across.snapped - offsetX;
  const y = down.snapped - offsetY;
  const w = Math.max(1, isWest ? right - x : x - box.x);
  const h = Math.max(1, isNorth ? bottom - y : y - box.y);
  return {
    next: { x: isWest ? right - w : box.x, y: isNorth ? bottom - h : box.y, w, h },
    guides: [...across.guides, ...down.guides],
  };
}

/** The smallest step that brings one of the box's lines onto a candidate's. */
function correction(
  box: Box,
  orientation: GuideOrientation,
  candidates: readonly GuideCandidate[],
): number {
  let best: number | undefined;
  for (const own of linesOf(box, orientation)) {
    const line = nearestLine(own, orientation, candidates, snapThreshold);
    if (line === undefined) continue;
    if (best === undefined || Math.abs(line - own) < Math.abs(best)) best = line - own;
  }
  return best ?? 0;
}

function metGuides(
  box: Box,
  orientation: GuideOrientation,
  candidates: readonly GuideCandidate[],
): Guide[] {
  return [...new Set(linesOf(box, orientation))]
    .filter((line) => nearestLine(line, orientation, candidates, guideTolerance) !== undefined)
    .map((position) => ({ orientation, position }));
}

function linesOf(box: Box, orientation: GuideOrientation): number[] {
  return lineShares.map((share) => lineAt(box, orientation, share));
}

function lineAt(box: Box, orientation: GuideOrientation, share: number): number {
  return orientation === 'vertical' ? box.x + box.w * share : box.y + box.h * share;
}

/** Runs on every pointer move over all neighbours, so it makes no lists. */
function nearestLine(
  value: number,
  orientation: GuideOrientation,
  candidates: readonly GuideCandidate[],
  reach: number,
): number | undefined {
  let nearest = Infinity;
  for (const candidate of candidates) {
    for (const share of lineShares) {
      const line = lineAt(candidate, orientation, share);
      if (Math.abs(line - value) < Math.abs(nearest - value)) nearest = line;
    }
  }
  return Math.abs(nearest - value) <= reach ? nearest : undefined;
}
