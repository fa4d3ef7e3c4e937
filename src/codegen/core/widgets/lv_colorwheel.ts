import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { enumConstant } from '../c/enum-constant.ts';
import { propBool } from './widget-props.ts';

export function colorwheelContext(widget: WidgetNode, build: BuildContext) {
  return {
    mode: enumConstant('colorwheelMode', widget.properties.mode, build),
    modeFixed: propBool(widget, 'mode_fixed'),
  };
}
