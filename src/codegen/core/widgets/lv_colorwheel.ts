import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';

export function colorwheelContext(widget: WidgetNode, { target }: BuildContext) {
  const { mode, mode_fixed: modeFixed } = propsOf(widget, 'lv_colorwheel');
  return { mode: target.lv(`LV_COLORWHEEL_MODE_${mode}`), modeFixed };
}
