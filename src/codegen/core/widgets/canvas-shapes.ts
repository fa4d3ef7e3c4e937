/*
 * Turns a shape on a canvas into the fields from which a template draws it. shapeFields sets the
 * position, colour and opacity that shapes have in common, then ownFields adds what the type in
 * question needs. Properties come from project files and may be missing or out of range, so
 * numbers pass through the whole-number helpers, many with a default.
 */
import { canvasTextSize } from '../../../model/typographies/builtin-font.ts';
import { canFillPolygon } from '../../../model/widgets/canvas-polygon.ts';
import type {
  CanvasArc,
  CanvasImage,
  CanvasLine,
  CanvasPolygon,
  CanvasRect,
  CanvasShape,
  CanvasText,
} from '../../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { escapeCText, toByte, toCHexColor } from '../c/c-text.ts';
import { fontBySize } from '../fonts/font-references.ts';
import { imageName } from '../images/image-names.ts';
import { styleConstant } from '../styles/format-style-value.ts';
import { pointFields } from './point-fields.ts';
import { toDirection, toInt16, toInt32, toSize } from './whole-numbers.ts';

/** What a shape is drawn from. A polygon is none of the types that the fields name. */
export function shapeFields(shape: CanvasShape, canvas: WidgetNode, build: BuildContext) {
  const { type, x, y, color, opacity } = shape;
  // A shape without an opacity is drawn fully opaque, with 255.
  return {
    isRect: type === 'RECT',
    isArc: type === 'ARC',
    isText: type === 'TEXT',
    isImage: type === 'IMAGE',
    isLine: type === 'LINE',
    x: toInt16(x),
    y: toInt16(y),
    color: toCHexColor(color),
    opa: toByte(toSize(opacity, 255)),
    ...ownFields(shape, canvas, build),
  };
}

function ownFields(shape: CanvasShape, canvas: WidgetNode, build: BuildContext) {
  switch (shape.type) {
    case 'RECT':
      return rectFields(shape, build);
    case 'ARC':
      return arcFields(shape);
    case 'TEXT':
      return textFields(shape, canvas, build);
    case 'IMAGE':
      return imageFields(shape, build);
    case 'LINE':
      return lineFields(shape);
    case 'POLYGON':
      return polygonFields(shape);
    // Files may hold types that nobody knows. Without points, nothing is drawn.
    default:
      // All the type flags are false for such a shape, which makes it look like a polygon, so it
      // needs a point count of 0.
      return { pointCount: 0 };
  }
}

function rectFields(rect: CanvasRect, build: BuildContext) {
  const { gradDir = 'NONE', gradColor, gradMainStop, gradStop } = rect;
  // The direction NONE, also the default, becomes undefined instead of a style constant. The
  // gradient's colour and stops are filled in regardless.
  return {
    w: toInt16(rect.w, 60),
    h: toInt16(rect.h, 40),
    radius: toRadius(rect.radius),
    ...borderFields(rect),
    gradDir: gradDir === 'NONE' ? undefined : styleConstant('bg_grad_dir', gradDir, build),
    gradColor: toCHexColor(gradColor ?? '#FFFFFF'),
    gradMainStop: toByte(toSize(gradMainStop)),
    gradStop: toByte(toSize(gradStop, 255)),
  };
}

/**
 * Rectangles and polygons share these fields. A border without a colour is black.
 */
function borderFields({ borderColor, borderWidth }: CanvasRect | CanvasPolygon) {
  return {
    borderColor: toCHexColor(borderColor ?? '#000000'),
    borderWidth: toSize(borderWidth),
  };
}

/** LVGL 8 writes past its memory for a larger circle. */
const maxRadius = 921;

/**
 * Caps rather than rejects: 2000 becomes 921. Rectangles fall back to 0, arcs to 30.
 */
const toRadius = (value: unknown, fallback = 0) => Math.min(maxRadius, toSize(value, fallback));

function arcFields({ arcRadius, startAngle, endAngle, arcWidth }: CanvasArc) {
  const start = toInt32(startAngle);
  // The turn is taken from the angles as given, before the start is brought into range. A start of
  // 30 and an end of 750 make a turn of 720, which is cut to one full circle of 360. The end is
  // then start plus turn and may pass 360, as in an arc from 270 to 450.
  const turn = toInt32(endAngle, 270) - start;
  const from = toDirection(start);
  return {
    arcRadius: toRadius(arcRadius, 30),
    startAngle: from,
    endAngle: from + (turn >= 360 ? 360 : toDirection(turn)),
    arcWidth: toSize(arcWidth, 4),
  };
}

function textFields(shape: CanvasText, canvas: WidgetNode, build: BuildContext) {
  const { text = 'Text', maxWidth, fontSize = canvasTextSize } = shape;
  // CJK text is recorded by widget, so the texts of one canvas share the answer.
  const hasCjkText = build.fonts.cjkWidgetIds.has(canvas.id);
  return {
    maxWidth: toInt16(maxWidth, 100),
    text: escapeCText(text),
    ...fontBySize(fontSize, hasCjkText, build),
  };
}

function imageFields({ imageSrc = '' }: CanvasImage, build: BuildContext) {
  return { imageName: imageName(imageSrc.trim(), build) };
}

function lineFields({ points = [], lineWidth, roundedEnd }: CanvasLine) {
  return {
    ...pointFields(points),
    lineWidth: toSize(lineWidth, 4),
    roundedEnd: roundedEnd === true,
  };
}

function polygonFields(polygon: CanvasPolygon) {
  const { points = [] } = polygon;
  // The check gets the points as 16-bit whole numbers, because rounding can shift a corner and so
  // decide whether the polygon is still convex.
  return {
    ...pointFields(points),
    ...borderFields(polygon),
    canBeFilled: canFillPolygon(points.map(({ x, y }) => ({ x: toInt16(x), y: toInt16(y) }))),
  };
}
