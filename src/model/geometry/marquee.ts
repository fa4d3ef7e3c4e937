import type { Box } from './box.ts';

/** A drawn widget with its box on the stage. */
export interface MarqueeCandidate {
  readonly id: string;
  readonly parentId: string | null;
  readonly box: Box;
}

/**
 * The widgets that a rubber band selects. A wholly enclosed widget stands for all below it, and
 * a partly covered one gives way to what the band covers inside it.
 */
export function marqueeHits(candidates: readonly MarqueeCandidate[], rectangle: Box): string[] {
  const byId = new Map(candidates.map((candidate) => [candidate.id, candidate]));
  const covered = candidates.filter(({ box }) => overlaps(box, rectangle));
  const enclosed = new Set(covered.filter(({ box }) => liesIn(box, rectangle)).map(({ id }) => id));
  const givingWay = new Set(covered.flatMap((candidate) => ancestorIds(candidate, byId)));
  return covered
    .filter((candidate) => !ancestorIds(candidate, byId).some((id) => enclosed.has(id)))
    .map(({ id }) => id)
    .filter((id) => enclosed.has(id) || !givingWay.has(id));
}

function ancestorIds(
  { parentId }: MarqueeCandidate,
  byId: ReadonlyMap<string, MarqueeCandidate>,
): string[] {
  const parent = parentId === null ? undefined : byId.get(parentId);
  return parent ? [parent.id, ...ancestorIds(parent, byId)] : [];
}

function overlaps(a: Box, b: Box): boolean {
  return a.x < b.x + b.w && a.x + a.w > b.x && a.y < b.y + b.h && a.y + a.h > b.y;
}

function liesIn(inner: Box, outer: Box): boolean {
  return (
    inner.x >= outer.x &&
    inner.y >= outer.y &&
    inner.x + inner.w <= outer.x + outer.w &&
    inner.y + inner.h <= outer.y + outer.h
  );
}
