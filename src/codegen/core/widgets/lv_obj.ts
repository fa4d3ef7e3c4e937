import type { BuildContext } from '../build-context.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { enumConstant } from '../c/enum-constant.ts';
import { backgroundFields } from './background-fields.ts';

export function containerContext(widget: WidgetNode, build: BuildContext) {
  return {
    ...backgroundFields(widget),
    scrollbarMode: enumConstant('scrollbarMode', widget.properties.scrollbar_mode, build),
  };
}
