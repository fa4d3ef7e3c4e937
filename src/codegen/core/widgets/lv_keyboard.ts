import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { enumConstant } from '../c/enum-constant.ts';
import { propBool } from './widget-props.ts';

export function keyboardContext(widget: WidgetNode, build: BuildContext) {
  return {
    mode: enumConstant('keyboardMode', widget.properties.mode, build),
    popovers: propBool(widget, 'popovers'),
  };
}
