import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { enumConstant } from '../c/enum-constant.ts';
import { propNumber } from './widget-props.ts';
import { backgroundFields } from './background-fields.ts';

export function sliderContext(widget: WidgetNode, build: BuildContext) {
  const min = propNumber(widget, 'min') ?? 0;
  const secondValue = propNumber(widget, 'left_value');
  return {
    ...backgroundFields(widget),
    min,
    max: propNumber(widget, 'max') ?? 100,
    value: propNumber(widget, 'value') ?? min,
    mode: enumConstant('sliderMode', widget.properties.mode, build),
    hasSecondValue: secondValue !== undefined,
    secondValue,
  };
}
