import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { textExpr } from '../languages/text-expressions.ts';
import { toInt16, toSize } from './whole-numbers.ts';

export function arcLabelContext(widget: WidgetNode, build: BuildContext) {
  const props = propsOf(widget, 'lv_arclabel');
  const { text_horizontal_align: textAlign, text_vertical_align: verticalAlign } = props;
  return {
    textExpr: widget.properties.text !== undefined && textExpr(widget, 'text', build),
    // LVGL divides by it.
    radius: Math.max(1, toSize(props.radius)),
    angleStart: toInt16(props.angle_start),
    angleSize: toInt16(props.angle_size),
    dir: `LV_ARCLABEL_DIR_${props.dir}`,
    textAlign: `LV_ARCLABEL_TEXT_ALIGN_${textAlign}`,
    verticalAlign: verticalAlign !== 'DEFAULT' && `LV_ARCLABEL_TEXT_ALIGN_${verticalAlign}`,
    overflow: props.overflow !== 'CLIP' && `LV_ARCLABEL_OVERFLOW_${props.overflow}`,
    endOverlapOff: !props.end_overlap,
    offset: toInt16(props.offset),
    centerOffsetX: toUnsigned(props.center_offset_x),
    centerOffsetY: toUnsigned(props.center_offset_y),
    recolor: props.recolor,
  };
}

/**
 * With a vertical alignment LVGL takes up to the height of a letter off the radius, and divides by
 * the rest. How high that is only the product knows, since fonts are handed down.
 */
export function emitSmallestRadius(widget: WidgetNode, object: string): string[] {
  const { radius, text_vertical_align: align } = propsOf(widget, 'lv_arclabel');
  if (align === 'DEFAULT' || radius > highestLetter) return [];
  const font = `lv_obj_get_style_text_font(${object}, LV_PART_MAIN)`;
  const smallest = `lv_font_get_line_height(${font}) + 1`;
  return [`lv_arclabel_set_radius(${object}, LV_MAX(${toSize(radius)}, ${smallest}));`];
}

const highestLetter = 70;

/** LVGL takes the offset for a number without a sign, and uses it as one that has it. */
function toUnsigned(value: number): string | number {
  const offset = toInt16(value);
  return offset < 0 ? `(uint32_t)(${offset})` : offset;
}
