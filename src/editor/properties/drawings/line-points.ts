import type { Point } from '../../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';

export const minLinePoints = 2;

/** Without enough points, a line runs through its box. */
export function shownLinePoints({
  linePoints = [],
  properties,
  w,
  h,
}: WidgetNode): readonly Point[] {
  if (linePoints.length >= minLinePoints) return linePoints;
  const parsed = parsePointsText(String(properties.points ?? ''));
  return parsed.length > 0
    ? parsed
    : [
        { x: 0, y: 0 },
        { x: w, y: h },
      ];
}

/** Older projects have the points as text: "x,y" pairs between semicolons. */
export function parsePointsText(text: string): readonly Point[] {
  const points = text.split(';').flatMap((pair) => {
    const [x = NaN, y = NaN] = pair.trim() ? pair.split(',').map(Number) : [];
    return Number.isFinite(x) && Number.isFinite(y) ? [{ x, y }] : [];
  });
  return points.length >= minLinePoints ? points : [];
}
