import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { escapeCText, toCHexColor } from '../c/c-text.ts';
import { propString } from './widget-props.ts';

export function qrCodeContext(widget: WidgetNode) {
  const { w, h, properties } = widget;
  return {
    size: Math.max(1, Math.min(w, h)),
    darkColor: toCHexColor(properties.dark_color ?? '#000000'),
    lightColor: toCHexColor(properties.light_color ?? '#FFFFFF'),
    data: escapeCText(propString(widget, 'data') ?? ''),
  };
}
