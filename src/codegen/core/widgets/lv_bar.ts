import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { backgroundFields } from './background-fields.ts';
import { rangeFields } from './range-fields.ts';
import { toDuration, toInt32 } from './whole-numbers.ts';

export function barContext(widget: WidgetNode, { target }: BuildContext) {
  const props = propsOf(widget, 'lv_bar');
  // Ten times as fast as two spreads.
  return Object.assign(backgroundFields(props), rangeFields(props), {
    mode: target.lv(`LV_BAR_MODE_${props.mode}`),
    hasSecondValue: typeof widget.properties.start_value === 'number',
    secondValue: toInt32(props.start_value),
    animEnable: props.anim_enable,
    animMode: props.anim_enable ? 'LV_ANIM_ON' : 'LV_ANIM_OFF',
    animTime: toDuration(props.anim_time),
  });
}
