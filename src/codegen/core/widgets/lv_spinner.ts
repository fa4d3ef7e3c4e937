import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { backgroundFields } from './background-fields.ts';
import { toDuration, toSize } from './whole-numbers.ts';

export function spinnerContext(widget: WidgetNode) {
  const props = propsOf(widget, 'lv_spinner');
  return {
    ...backgroundFields(props),
    speed: toDuration(props.speed),
    arcLength: Math.min(360, toSize(props.arc_length)),
  };
}
