import {
  listItemImageSize,
  listItemsOrDefault,
  type NormalListItem,
} from '../../../model/widgets/list-items.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { block } from '../c/c-lines.ts';
import { escapeCComment, escapeCText, escapeSymbol } from '../c/c-text.ts';
import { imageName } from '../images/image-names.ts';
import { changesOfPart } from '../styles/changes-of-part.ts';
import { emitStyleChanges } from '../styles/emit-style-changes.ts';
import { forEachChild } from './child-loop.ts';

export function listContext(widget: WidgetNode, build: BuildContext) {
  return {
    scrollbarMode: build.target.lv(
      `LV_SCROLLBAR_MODE_${propsOf(widget, 'lv_list').scrollbar_mode}`,
    ),
    items: listItemsOrDefault(widget.listItems).map((item) => itemFields(item, build)),
  };
}

function itemFields(item: NormalListItem, build: BuildContext) {
  const { type, text, symbol = '' } = item;
  const imageSrc = (type === 'image' && item.imageSrc?.trim()) || '';
  return {
    isText: type === 'text',
    text: escapeCText(text),
    symbol: type === 'symbol' ? escapeSymbol(symbol) : '',
    imageName: imageSrc && imageName(imageSrc, build, listItemImageSize(item)),
    imageSrc: escapeCComment(imageSrc),
  };
}

/** Styles the buttons and the texts that the list is made of. */
export function emitListItemStyles(
  widget: WidgetNode,
  object: string,
  build: BuildContext,
): string[] {
  const item = `${widget.varName}_item`;
  const stylesOf = (itemClass: string, part: string) => {
    const lines = emitStyleChanges(changesOfPart(widget, part), item, build);
    const isOfClass = `lv_obj_check_type(${item}, &${build.target.lv(itemClass)})`;
    return lines.length > 0 ? block(`if (${isOfClass})`, lines) : [];
  };
  const lines = [
    ...stylesOf('lv_list_btn_class', 'item_btn'),
    ...stylesOf('lv_list_text_class', 'item_text'),
  ];
  const loop = { parent: object, counter: `${widget.varName}_si`, child: item };
  return lines.length > 0 ? forEachChild(loop, lines, build) : [];
}
