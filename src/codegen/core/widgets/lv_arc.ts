import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { enumConstant } from '../c/enum-constant.ts';
import { rangeFields } from './range-fields.ts';
import { propNumber } from './widget-props.ts';

/** Degrees a second, which LVGL gives every arc. */
const defaultChangeRate = 720;

export function arcContext(widget: WidgetNode, build: BuildContext) {
  const changeRate = propNumber(widget, 'change_rate') ?? defaultChangeRate;
  return {
    ...rangeFields(widget),
    startAngle: propNumber(widget, 'start_angle') ?? 135,
    endAngle: propNumber(widget, 'end_angle') ?? 45,
    rotation: propNumber(widget, 'rotation'),
    mode: enumConstant('arcMode', widget.properties.mode, build),
    hasChangeRate: changeRate !== defaultChangeRate,
    changeRate,
  };
}
