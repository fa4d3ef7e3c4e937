import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { textExpr } from '../languages/text-expressions.ts';

export function checkboxContext(widget: WidgetNode, build: BuildContext) {
  return { textExpr: widget.properties.text ? textExpr(widget, 'text', build) : undefined };
}
