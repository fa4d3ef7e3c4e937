import { propsOf } from '../../../model/widgets/props-of.ts';
import type { Point } from '../../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { pointFields } from './point-fields.ts';

export function lineContext(widget: WidgetNode) {
  const { points, y_invert: yInvert } = propsOf(widget, 'lv_line');
  return {
    pointsVarName: `${widget.varName}_points`,
    ...pointFields(linePoints(widget, points)),
    yInvert,
  };
}

/** Two points at least: without them the line runs through its box. */
function linePoints(
  { linePoints: points = [], w, h }: WidgetNode,
  olderText: string,
): readonly Point[] {
  if (points.length >= 2) return points;
  const fromText = parsePoints(olderText);
  if (fromText.length >= 2) return fromText;
  return [
    { x: 0, y: 0 },
    { x: w, y: h },
  ];
}

/** Older projects have the points as text: "x,y" pairs between semicolons. */
function parsePoints(text: string): readonly Point[] {
  return text.split(';').flatMap((pair) => {
    const [x = NaN, y = NaN] = pair.split(',').map((part) => (part.trim() ? Number(part) : NaN));
    return Number.isFinite(x) && Number.isFinite(y) ? [{ x, y }] : [];
  });
}
