import {
  defaultImageSettings,
  type ImageSettings,
} from '../../../model/resources/image-settings.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { numberProp } from '../widget-props.ts';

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
  const zoom = numberProp(widget, 'zoom', 256) / 256;
  const angle = numberProp(widget, 'angle', 0);
  if (colorFormat.startsWith('INDEXED') || (zoom === 1 && angle === 0)) return {};
  const pivotX = widget.w / 2 + numberProp(widget, 'pivot_x', 0);
  const pivotY = widget.h / 2 + numberProp(widget, 'pivot_y', 0);
  return {
    transform: `scale(${zoom}) rotate(${angle}deg)`,
    transformOrigin: `${pivotX}px ${pivotY}px`,
  };
}
