import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { textExpr } from '../languages/text-expressions.ts';

export function checkboxContext(widget: WidgetNode, build: BuildContext) {
  // LVGL would write "Check box".
  const hasText = widget.properties.text !== undefined;
  return { textExpr: hasText && textExpr(widget, 'text', build) };
}
