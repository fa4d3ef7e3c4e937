import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { fontBySize } from '../fonts/font-references.ts';
import { enumConstant } from '../c/enum-constant.ts';
import { textExpr } from '../languages/text-expressions.ts';
import { propNumber } from './widget-props.ts';

export function labelContext(widget: WidgetNode, build: BuildContext) {
  const { text, align, long_mode: longMode } = widget.properties;
  const hasCjkText = build.fonts.cjkWidgetIds.has(widget.id);
  return {
    textExpr: text === undefined ? undefined : textExpr(widget, 'text', build),
    textAlign: enumConstant('textAlign', align, build),
    ...fontBySize(propNumber(widget, 'font_size'), hasCjkText, build),
    longMode: longMode === undefined ? undefined : enumConstant('labelLongMode', longMode, build),
  };
}
