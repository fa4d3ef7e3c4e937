import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { toByte, toCHexColor } from '../c/c-text.ts';
import { propNumber } from './widget-props.ts';

export function ledContext(widget: WidgetNode) {
  return {
    color: toCHexColor(widget.properties.color ?? '#FF0000'),
    brightness: toByte(propNumber(widget, 'brightness') ?? 255),
  };
}
