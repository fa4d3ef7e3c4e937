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
export function imageTransform(
  widget: WidgetNode,
  { colorFormat }: ImageSettings = defaultImageSettings,
): CssTransform {
  const { angle, ...props } = propsOf(widget, 'lv_img');
  const zoom = props.zoom / 256;
  if (colorFormat.startsWith('INDEXED') || (zoom === 1 && angle === 0)) return {};
  const pivotX = widget.w / 2 + props.pivot_x;
  const pivotY = widget.h / 2 + props.pivot_y;
  return {
    transform: `scale(${zoom}) rotate(${angle}deg)`,
    transformOrigin: `${pivotX}px ${pivotY}px`,
  };
}
