import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { backgroundFields } from './background-fields.ts';
import { rangeFields } from './range-fields.ts';
import { toInt32 } from './whole-numbers.ts';

export function sliderContext(widget: WidgetNode, { target }: BuildContext) {
  const props = propsOf(widget, 'lv_slider');
  // Ten times as fast as two spreads.
  return Object.assign(backgroundFields(props), rangeFields(props), {
    mode: target.lv(`LV_SLIDER_MODE_${props.mode}`),
    hasSecondValue: typeof widget.properties.left_value === 'number',
    secondValue: toInt32(props.left_value),
  });
}
