import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { toCStringLiteral } from '../c/c-text.ts';
import { textExpr } from '../languages/text-expressions.ts';
import { changesOfPart } from '../styles/changes-of-part.ts';
import { emitStyleChanges } from '../styles/emit-style-changes.ts';
import { toSize } from './whole-numbers.ts';

export function messageBoxContext(widget: WidgetNode, build: BuildContext) {
  const buttons = messageBoxButtons(widget);
  const props = propsOf(widget, 'lv_msgbox');
  const { btn_width: btnWidth, btn_height: btnHeight } = props;
  const hasBtnWidth = buttons.length > 0 && btnWidth !== undefined;
  const hasBtnHeight = buttons.length > 0 && btnHeight !== undefined;
  return {
    titleExpr: textExpr(widget, 'title', build),
    textExpr: textExpr(widget, 'text', build),
    isTitleShown: props.title !== '',
    isTextShown: props.text !== '',
    closeBtn: props.close_btn,
    buttons: buttons.map(toCStringLiteral),
    btnsVarName: `${widget.varName}_btns`,
    hasBtnSize: hasBtnWidth && hasBtnHeight,
    hasBtnWidth,
    hasBtnHeight,
    btnWidth: toSize(btnWidth),
    btnHeight: toSize(btnHeight),
    scrollbarMode: build.target.lv(`LV_SCROLLBAR_MODE_${props.scrollbar_mode}`),
  };
}

/**
 * Styles the title, the text and the buttons, as far as the message box has them: LVGL makes
 * no label for an empty text.
 */
export function emitMsgboxPartStyles(
  widget: WidgetNode,
  object: string,
  build: BuildContext,
): string[] {
  const stylesOf = (part: string, target: string) =>
    emitStyleChanges(changesOfPart(widget, part), target, build);
  const { title, text, close_btn: hasCloseButton } = propsOf(widget, 'lv_msgbox');
  return [
    ...(title !== '' || hasCloseButton ? stylesOf('title', `lv_msgbox_get_title(${object})`) : []),
    ...(text !== '' ? stylesOf('text', build.target.messageBox.text(object)) : []),
    ...(messageBoxButtons(widget).length > 0
      ? build.target.messageBox.styleButtons(widget, object, build)
      : []),
  ];
}

/** Blank ones are left out, so events don't count them either. */
function messageBoxButtons({ msgboxButtons = [] }: WidgetNode): readonly string[] {
  return msgboxButtons.map((text) => text.trim()).filter((text) => text);
}
