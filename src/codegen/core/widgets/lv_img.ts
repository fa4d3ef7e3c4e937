import { widgetFillMode } from '../../../model/resources/image-variants.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { imageFields } from './image-fields.ts';
import { toInt16, toSize } from './whole-numbers.ts';
import { propNumber, propString } from './widget-props.ts';

export function imageContext(widget: WidgetNode, build: BuildContext) {
  const { w, h } = widget;
  const src = propString(widget, 'src') ?? '';
  const canBeTransformed = !isIndexed(src.trim(), build);
  // LVGL counts in tenths of a degree.
  const angle = canBeTransformed ? toInt16(((propNumber(widget, 'angle') ?? 0) % 360) * 10) : 0;
  const zoom = canBeTransformed ? Math.max(1, toSize(propNumber(widget, 'zoom'), 256)) : 256;
  return {
    ...imageFields(src, widget, build, widgetFillMode(widget)),
    angle,
    hasZoom: zoom !== 256,
    zoom,
    isTransformed: angle !== 0 || zoom !== 256,
    pivotX: toInt16(Math.round(w / 2) + (propNumber(widget, 'pivot_x') ?? 0)),
    pivotY: toInt16(Math.round(h / 2) + (propNumber(widget, 'pivot_y') ?? 0)),
  };
}

/** LVGL can neither turn nor scale images whose pixels are numbers of colours. */
function isIndexed(path: string, { images }: BuildContext): boolean {
  return images.imageSettings[path]?.colorFormat.startsWith('INDEXED') ?? false;
}
