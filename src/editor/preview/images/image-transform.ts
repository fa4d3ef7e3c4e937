import type { Point } from '../../../model/geometry/box.ts';
import { polarPoint } from '../../../model/geometry/polar-point.ts';
import {
  defaultImageSettings,
  type ImageSettings,
} from '../../../model/resources/image-settings.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';

/** In px of the display. */
export interface CssTransform {
  readonly transform?: string;
  readonly transformOrigin?: string;
}

/** How an lv_img is turned and zoomed. LVGL can't do it with an image that has a palette. */
export function imageTransform(widget: WidgetNode, settings?: ImageSettings): CssTransform {
  const turn = imageTurn(widget, settings);
  if (!turn) return {};
  const { zoom, angle, pivot } = turn;
  // LVGL turns the corners of pixels, not their middles.
  const middle = turned({ x: 0.5, y: 0.5 }, { zoom, angle });
  const [x, y] = [0.5 - middle.x, 0.5 - middle.y].map((shift) => Math.round(shift * 100) / 100);
  return {
    transform: `translate(${x}px, ${y}px) scale(${zoom}) rotate(${angle}deg)`,
    transformOrigin: `${pivot.x}px ${pivot.y}px`,
  };
}

/**
 * What one sees of a turned or zoomed image in LVGL 8: its widget is made as large as that needs,
 * around the same centre, and cuts off an image that has another pivot. The image moves by a pixel.
 */
export function imageWindow(
  widget: WidgetNode,
  settings?: ImageSettings,
): { readonly shift: Point; readonly clipPath: string } | undefined {
  const turn = imageTurn(widget, settings);
  if (!turn) return undefined;
  const { w, h } = widget;
  const { zoom, angle, pivot } = turn;
  const corners = [0, w].flatMap((x) =>
    [0, h].map((y) => turned({ x: x - pivot.x, y: y - pivot.y }, turn)),
  );
  // A quarter turn would end just before a whole pixel.
  const pixel = (place: number) => Math.floor(place + 1e-6);
  const lengthOf = (places: readonly number[]) =>
    pixel(Math.max(...places)) - pixel(Math.min(...places)) + 5;
  const size = { w: lengthOf(corners.map(({ x }) => x)), h: lengthOf(corners.map(({ y }) => y)) };
  const [left, top] = [-Math.trunc((size.w - w) / 2), -Math.trunc((size.h - h) / 2)];
  const shift = {
    x: left - Math.trunc((w - size.w + 1) / 2),
    y: top - Math.trunc((h - size.h + 1) / 2),
  };
  const [right, bottom] = [left + size.w, top + size.h];
  const path = [
    [left, top],
    [right, top],
    [right, bottom],
    [left, bottom],
  ].map(([x = 0, y = 0]) => {
    const place = { x: x - shift.x - pivot.x, y: y - shift.y - pivot.y };
    const before = turned(place, { zoom: 1 / zoom, angle: -angle });
    return `${before.x + pivot.x}px ${before.y + pivot.y}px`;
  });
  return { shift, clipPath: `polygon(${path.join(', ')})` };
}

interface Turn {
  readonly zoom: number;
  /** In degrees, clockwise. */
  readonly angle: number;
}

/** Absent when the image stays as it is. */
function imageTurn(
  widget: WidgetNode,
  { colorFormat }: ImageSettings = defaultImageSettings,
): (Turn & { readonly pivot: Point }) | undefined {
  const { angle, ...props } = propsOf(widget, 'lv_img');
  const zoom = props.zoom / 256;
  if (colorFormat.startsWith('INDEXED') || (zoom === 1 && angle === 0)) return undefined;
  const pivot = {
    x: Math.round(widget.w / 2) + props.pivot_x,
    y: Math.round(widget.h / 2) + props.pivot_y,
  };
  return { zoom, angle, pivot };
}

function turned({ x, y }: Point, { zoom, angle }: Turn): Point {
  const { x: cos, y: sin } = polarPoint(0, 0, zoom, angle);
  return { x: x * cos - y * sin, y: x * sin + y * cos };
}
