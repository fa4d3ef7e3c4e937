import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { toByte, toCHexColor } from '../c/c-text.ts';

export function ledContext(widget: WidgetNode) {
  const { color, brightness } = propsOf(widget, 'lv_led');
  return { color: toCHexColor(color), brightness: toByte(brightness) };
}
