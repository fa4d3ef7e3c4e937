import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { enumConstant } from '../c/enum-constant.ts';
import { backgroundFields } from './background-fields.ts';
import { rangeFields } from './range-fields.ts';
import { propNumber } from './widget-props.ts';

export function sliderContext(widget: WidgetNode, build: BuildContext) {
  const secondValue = propNumber(widget, 'left_value');
  // Ten times as fast as two spreads.
  return Object.assign(backgroundFields(widget), rangeFields(widget), {
    mode: enumConstant('sliderMode', widget.properties.mode, build),
    hasSecondValue: secondValue !== undefined,
    secondValue,
  });
}
