import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { propNumber } from './widget-props.ts';

/** The range of a slider, a bar or an arc, and where it stands in it. */
export function rangeFields(widget: WidgetNode) {
  const min = propNumber(widget, 'min') ?? 0;
  return {
    min,
    max: propNumber(widget, 'max') ?? 100,
    value: propNumber(widget, 'value') ?? min,
  };
}
