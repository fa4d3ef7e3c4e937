import type { SpanItem } from '../../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { escapeCText, toCHexColor, toByte } from '../c/c-text.ts';
import { convertedFont, exceedsBuiltinFont, fontBySize } from '../fonts/font-references.ts';
import { enumConstant } from '../c/enum-constant.ts';
import { propString } from './widget-props.ts';

export function spanContext(widget: WidgetNode, build: BuildContext) {
  return {
    mode: enumConstant('spanMode', widget.properties.mode, build),
    align: enumConstant('textAlign', widget.properties.align, build),
    items: spanItemsOf(widget).map((item, index) => ({
      itemVarName: `${widget.varName}_span${index || ''}`,
      ...itemFields(item, build),
    })),
  };
}

/** Older projects have one text in place of the list. */
function spanItemsOf(widget: WidgetNode): readonly SpanItem[] {
  if (widget.spanItems?.length) return widget.spanItems;
  const text = propString(widget, 'text');
  return text ? [{ text }] : [];
}

function itemFields(item: SpanItem, build: BuildContext) {
  const { text = '', color, opa, font, fontSize, underline, strikethrough } = item;
  const ownFont = font?.trim() ? convertedFont(font, fontSize ?? 16, build) : {};
  const decor = [
    ...(underline ? ['LV_TEXT_DECOR_UNDERLINE'] : []),
    ...(strikethrough ? ['LV_TEXT_DECOR_STRIKETHROUGH'] : []),
  ];
  return {
    text: escapeCText(text),
    color: color ? toCHexColor(color) : undefined,
    hasOpa: opa !== undefined,
    opa: toByte(opa ?? 255),
    ...(ownFont.font ? ownFont : fontBySize(fontSize, exceedsBuiltinFont(text), build)),
    decor: decor.join(' | '),
  };
}
