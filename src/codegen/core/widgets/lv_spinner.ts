import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { backgroundFields } from './background-fields.ts';

export function spinnerContext(widget: WidgetNode) {
  const props = propsOf(widget, 'lv_spinner');
  return { ...backgroundFields(props), speed: props.speed, arcLength: props.arc_length };
}
