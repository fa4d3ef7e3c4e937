import { readI18n } from '../../../model/texts/languages.ts';
import { lookupTranslation } from '../../../model/texts/translations.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { toCStringLiteral } from '../c/c-text.ts';
import { textExpr } from '../languages/text-expressions.ts';
import { changesOfPart } from '../styles/changes-of-part.ts';
import { emitStyleChanges } from '../styles/emit-style-changes.ts';
import { forEachChild } from './child-loop.ts';

export function messageBoxContext(widget: WidgetNode, build: BuildContext) {
  const buttons = messageBoxButtons(widget);
  const props = propsOf(widget, 'lv_msgbox');
  const { btn_width: btnWidth, btn_height: btnHeight } = props;
  return {
    titleExpr: textExpr(widget, 'title', build),
    textExpr: textExpr(widget, 'text', build),
    closeBtn: props.close_btn,
    buttons: buttons.map(toCStringLiteral),
    btnsVarName: `${widget.varName}_btns`,
    hasBtnSize: buttons.length > 0 && btnWidth !== undefined && btnHeight !== undefined,
    btnWidth,
    btnHeight,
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
  const hasTitle = propsOf(widget, 'lv_msgbox').close_btn || isTextShown(widget, 'title', build);
  return [
    ...(hasTitle ? stylesOf('title', `lv_msgbox_get_title(${object})`) : []),
    ...(isTextShown(widget, 'text', build) ? stylesOf('text', textLabel(object, build)) : []),
    ...(messageBoxButtons(widget).length > 0 ? emitButtonStyles(widget, object, build) : []),
  ];
}

function textLabel(object: string, { target }: BuildContext): string {
  return target.major === 8
    ? `lv_msgbox_get_text(${object})`
    : `lv_obj_get_child(lv_msgbox_get_content(${object}), 0)`;
}

/** In LVGL 8 the buttons are a button matrix, later each is an object of its own. */
function emitButtonStyles(widget: WidgetNode, object: string, build: BuildContext): string[] {
  if (build.target.major === 8) {
    const changes = changesOfPart(widget, 'button', 'items');
    return emitStyleChanges(changes, `lv_msgbox_get_btns(${object})`, build);
  }
  const button = `${widget.varName}_btn`;
  const lines = emitStyleChanges(changesOfPart(widget, 'button'), button, build);
  const footer = `lv_msgbox_get_footer(${object})`;
  const loop = { parent: footer, counter: `${widget.varName}_bi`, child: button };
  return lines.length > 0 ? forEachChild(loop, lines, build) : [];
}

/** Blank ones are left out, so events don't count them either. */
function messageBoxButtons({ msgboxButtons = [] }: WidgetNode): readonly string[] {
  return msgboxButtons.map((text) => text.trim()).filter((text) => text);
}

/** A translation is never empty while some language has a text. */
export function isTextShown(
  widget: WidgetNode,
  property: 'title' | 'text',
  { project, textKeys }: BuildContext,
): boolean {
  const key = widget.textKeys?.[property] ?? '';
  return textKeys.has(key)
    ? lookupTranslation(readI18n(project), key, '') !== ''
    : propsOf(widget, 'lv_msgbox')[property] !== '';
}
