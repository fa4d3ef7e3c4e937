import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { toCHexColor } from '../c/c-text.ts';
import { propNumber } from './widget-props.ts';

/** The background that some types take from their properties. Styles come later and win. */
export function backgroundFields(widget: WidgetNode) {
  const color = widget.properties.bg_color;
  const radius = propNumber(widget, 'radius');
  return {
    bgColor: color === undefined || typeof color === 'boolean' ? undefined : toCHexColor(color),
    hasRadius: radius !== undefined,
    radius,
  };
}
