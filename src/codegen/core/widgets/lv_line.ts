import type { Point } from '../../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { pointFields } from './point-fields.ts';
import { propBool, propString } from './widget-props.ts';

export function lineContext(widget: WidgetNode) {
  return {
    pointsVarName: `${widget.varName}_points`,
    ...pointFields(linePoints(widget)),
    yInvert: propBool(widget, 'y_invert'),
  };
}

/** Two points at least: without them the line runs through its box. */
function linePoints(widget: WidgetNode): readonly Point[] {
  const { linePoints: points = [], w, h } = widget;
  if (points.length >= 2) return points;
  const fromText = parsePoints(propString(widget, 'points') ?? '');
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
