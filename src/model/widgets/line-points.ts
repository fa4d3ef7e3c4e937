import type { Point } from '../geometry/box.ts';
import { propsOf } from './props-of.ts';
import type { WidgetNode } from './widget-node.ts';

export const minLinePoints = 2;

/** What a line runs through. Without enough points, that is its box. */
export function shownLinePoints(widget: WidgetNode): readonly Point[] {
  const { linePoints = [], w, h } = widget;
  if (linePoints.length >= minLinePoints) return linePoints;
  const parsed = parsePointsText(propsOf(widget, 'lv_line').points);
  return parsed.length > 0
    ? parsed
    : [
        { x: 0, y: 0 },
        { x: w, y: h },
      ];
}

/** Whether a line runs through all that the text says. Without a text it runs through its box. */
export const isPointsText = (text: string): boolean =>
  /^\s*((-?\d+\s*,\s*-?\d+\s*(;\s*|$)){2,})?$/.test(text);

/** Older projects and AI clients have the points as text: "x,y" pairs between semicolons. */
function parsePointsText(text: string): readonly Point[] {
  const points = text.split(';').flatMap((pair) => {
    const [x = NaN, y = NaN] = pair.trim() ? pair.split(',').map(Number) : [];
    return Number.isFinite(x) && Number.isFinite(y) ? [{ x, y }] : [];
  });
  return points.length >= minLinePoints ? points : [];
}
