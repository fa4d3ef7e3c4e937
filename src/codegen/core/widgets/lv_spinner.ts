import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { backgroundFields } from './background-fields.ts';
import { propNumber } from './widget-props.ts';

export function spinnerContext(widget: WidgetNode) {
  return {
    ...backgroundFields(widget),
    speed: propNumber(widget, 'speed') ?? 1000,
    arcLength: propNumber(widget, 'arc_length') ?? 60,
  };
}
