import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { backgroundFields } from './background-fields.ts';

export function containerContext(widget: WidgetNode, { target }: BuildContext) {
  const props = propsOf(widget, 'lv_obj');
  return {
    ...backgroundFields(props),
    scrollbarMode: target.lv(`LV_SCROLLBAR_MODE_${props.scrollbar_mode}`),
  };
}
