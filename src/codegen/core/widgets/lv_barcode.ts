import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { escapeCText, toCHexColor } from '../c/c-text.ts';
import { toSize } from './whole-numbers.ts';

export function barcodeContext(widget: WidgetNode) {
  const { w, h } = widget;
  const props = propsOf(widget, 'lv_barcode');
  const isVertical = props.direction === 'VER';
  return {
    direction: `LV_DIR_${props.direction}`,
    // Along the bars' row it is as long as its text asks for.
    sizeW: isVertical ? w : 'LV_SIZE_CONTENT',
    sizeH: isVertical ? 'LV_SIZE_CONTENT' : h,
    darkColor: toCHexColor(props.dark_color),
    lightColor: toCHexColor(props.light_color),
    scale: Math.max(1, toSize(props.scale)),
    data: escapeCText(props.data),
  };
}
