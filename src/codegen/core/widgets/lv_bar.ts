import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { enumConstant } from '../c/enum-constant.ts';
import { backgroundFields } from './background-fields.ts';
import { rangeFields } from './range-fields.ts';
import { propBool, propNumber } from './widget-props.ts';

export function barContext(widget: WidgetNode, build: BuildContext) {
  const secondValue = propNumber(widget, 'start_value');
  const animEnable = propBool(widget, 'anim_enable');
  // Ten times as fast as two spreads.
  return Object.assign(backgroundFields(widget), rangeFields(widget), {
    mode: enumConstant('barMode', widget.properties.mode, build),
    hasSecondValue: secondValue !== undefined,
    secondValue,
    animEnable,
    animMode: animEnable ? 'LV_ANIM_ON' : 'LV_ANIM_OFF',
    animTime: propNumber(widget, 'anim_time') ?? 250,
  });
}
