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
 * How far LVGL 8 moves an image that is turned or zoomed about its middle. Its widget is made as
 * large as that needs, around the same centre, which may miss it by a pixel.
 */
export function imageShift(widget: WidgetNode, settings?: ImageSettings): Point {
  const turn = imageTurn(widget, settings);
  const { pivot_x, pivot_y } = propsOf(widget, 'lv_img');
  if (!turn || pivot_x !== 0 || pivot_y !== 0) return { x: 0, y: 0 };
  const { w, h } = widget;
  const { pivot } = turn;
  const corners = [0, w].flatMap((x) =>
    [0, h].map((y) => turnedPixel({ x: x - pivot.x, y: y - pivot.y }, turn)),
  );
  const shiftOf = (places: readonly number[], length: number) => {
    const growth = Math.max(...places) - Math.min(...places) + 5 - length;
    return -Math.trunc(growth / 2) - Math.trunc((1 - growth) / 2);
  };
  return {
    x: shiftOf(
      corners.map(({ x }) => x),
      w,
    ),
    y: shiftOf(
      corners.map(({ y }) => y),
      h,
    ),
  };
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

/** LVGL's table of sines has no whole 1, so that a quarter turn may end just before a pixel. */
function turnedPixel({ x, y }: Point, { zoom, angle }: Turn): Point {
  const one = angle === 0 ? 32768 : 32767;
  const direction = polarPoint(0, 0, one, angle);
  const [cos = 0, sin = 0] = [direction.x, direction.y].map(
    (length) => Math.floor(Math.round(length) / 32) / 1024,
  );
  return { x: Math.floor(zoom * (x * cos - y * sin)), y: Math.floor(zoom * (x * sin + y * cos)) };
}
