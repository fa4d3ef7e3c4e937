import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { fontBySize } from '../fonts/font-references.ts';
import { textExpr } from '../languages/text-expressions.ts';

export function labelContext(widget: WidgetNode, build: BuildContext) {
  const { lv } = build.target;
  const { text, long_mode: longMode } = widget.properties;
  const props = propsOf(widget, 'lv_label');
  const hasCjkText = build.fonts.cjkWidgetIds.has(widget.id);
  return {
    textExpr: text !== undefined && textExpr(widget, 'text', build),
    textAlign: lv(`LV_TEXT_ALIGN_${props.align}`),
    ...fontBySize(props.font_size, hasCjkText, build),
    longMode: longMode !== undefined && lv(`LV_LABEL_LONG_${props.long_mode}`),
  };
}
