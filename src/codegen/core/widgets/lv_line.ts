import { shownLinePoints } from '../../../model/widgets/line-points.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { pointFields } from './point-fields.ts';

export function lineContext(widget: WidgetNode) {
  return {
    pointsVarName: `${widget.varName}_points`,
    ...pointFields(shownLinePoints(widget)),
    yInvert: propsOf(widget, 'lv_line').y_invert,
  };
}
