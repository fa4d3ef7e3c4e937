import { ownValue } from '../../../base/own-value.ts';
import { widgetFillMode } from '../../../model/resources/image-variants.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { imageFields } from './image-fields.ts';
import { toInt16, toSize } from './whole-numbers.ts';

export function imageContext(widget: WidgetNode, build: BuildContext) {
  const { w, h } = widget;
  const props = propsOf(widget, 'lv_img');
  const canBeTransformed = !isIndexed(props.src.trim(), build);
  // LVGL counts in tenths of a degree.
  const angle = canBeTransformed ? toInt16((props.angle % 360) * 10) : 0;
  const zoom = canBeTransformed ? Math.max(1, toSize(props.zoom)) : 256;
  const isTransformed = angle !== 0 || zoom !== 256;
  const isPivotInMiddle = props.pivot_x === 0 && props.pivot_y === 0;
  return {
    ...imageFields(props.src, widget, build, widgetFillMode(widget)),
    angle,
    hasZoom: zoom !== 256,
    zoom,
    // The user's code may turn an image that stands upright at first, such as the hand of a clock.
    hasPivot: isTransformed || (canBeTransformed && !isPivotInMiddle),
    keepsCentre: isTransformed && isPivotInMiddle,
    pivotX: toInt16(Math.round(w / 2) + props.pivot_x),
    pivotY: toInt16(Math.round(h / 2) + props.pivot_y),
  };
}

/** LVGL can neither turn nor scale images whose pixels are numbers of colours. */
function isIndexed(path: string, { images }: BuildContext): boolean {
  return ownValue(images.imageSettings, path)?.colorFormat.startsWith('INDEXED') ?? false;
}
