import type { Size } from '../../../model/geometry/box.ts';
import { themeMainNumber } from '../../../model/lvgl/theme-styles.ts';
import { profileIdOf } from '../../../model/lvgl/versions.ts';
import { styleNumber } from '../../../model/styles/style-value.ts';
import { resolveListTexts, resolveMatrixTexts } from '../../../model/texts/widget-texts.ts';
import { partLineHeight, themeLineHeight } from '../../../model/typographies/line-height.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { shownCells } from '../../../model/widgets/shown-entries.ts';
import { tableGridGeometry } from '../../../model/widgets/table-grid.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { countLines, widthInFont } from '../../text/text-size.ts';
import { partFont } from './main-style.ts';
import { insetsOf, lineHeightOf, partNumber } from './part-measures.ts';
import { textsOf } from './shown-texts.ts';
import type { TextContext } from './text-context.ts';

// How high widgets have to be for the texts that wrap in them.

/** How much higher LVGL 8's buttons are than their line, and the one that closes the box. */
const messageButtonPadding = 13;
const closeButtonPadding = 8;

/** What has no room is scrolled out of sight, the buttons first. */
export function messageRows(box: WidgetNode, context: TextContext): Partial<Size> {
  const { themeDisplay, typographies } = context;
  const { versionId } = themeDisplay;
  const { title, close_btn: canClose, btn_height: buttonHeight } = propsOf(box, 'lv_msgbox');
  const { left, right, top, bottom } = insetsOf(box, context);
  const hasTitle = Boolean(title) || Boolean(box.textKeys?.title) || canClose;
  const hasButtons = Boolean(box.msgboxButtons?.length);
  const width = box.w - left - right;
  if (profileIdOf(versionId) === 'v9') {
    const ofRow = (row: string, property: string) =>
      themeMainNumber(`lv_msgbox@${row}`, property, themeDisplay);
    const text = messageHeight(box, width - 2 * ofRow('content', 'pad_left'), context);
    const titleBar = hasTitle ? ofRow('header', 'height') : 0;
    const buttonBar = hasButtons ? ofRow('footer', 'height') : 0;
    return { h: top + titleBar + text + 2 * ofRow('content', 'pad_top') + buttonBar + bottom };
  }
  // The buttons are as high as the default font asks for.
  const lineHeight = themeLineHeight({ typographies }, versionId);
  const rows = [
    hasTitle
      ? Math.max(lineHeightOf(box, context), canClose ? lineHeight + closeButtonPadding : 0)
      : 0,
    messageHeight(box, width, context),
    hasButtons ? (buttonHeight ?? lineHeight + messageButtonPadding) : 0,
  ].filter((height) => height > 0);
  const gaps = Math.max(0, rows.length - 1) * partNumber(box, 'main', 'pad_row', context);
  return { h: rows.reduce((sum, height) => sum + height, top + gaps + bottom) };
}

/** In the language whose text takes the most lines. */
function messageHeight(box: WidgetNode, width: number, context: TextContext): number {
  const heights = textsOf(box, 'text', context).map(({ text, language }) =>
    wrappedHeight(box, 'text', { text, language, width }, context),
  );
  return Math.max(0, ...heights);
}

/** LVGL leaves out the lines that have no room, unless the widget grows with its text. */
export function spanLines(widget: WidgetNode, context: TextContext): Partial<Size> {
  const { spanItems = [] } = widget;
  const hasOneFont = spanItems.every(({ font }) => !font);
  if (propsOf(widget, 'lv_span').mode !== 'FIXED' || !hasOneFont) return {};
  const { left, right, top, bottom } = insetsOf(widget, context);
  const width = widget.w - left - right;
  const pieces = spanItems.map(({ text = '' }) => text);
  const heights = context.languages.map((language) => {
    const text = resolveListTexts(widget, 'spanItems', pieces, context.i18n, language).join('');
    return wrappedHeight(widget, 'main', { text, language, width }, context);
  });
  return { h: top + Math.max(...heights) + bottom };
}

/** A cell with more lines makes its row higher, which pushes the last rows out of sight. */
export function tableRows(table: WidgetNode, context: TextContext): Partial<Size> {
  const cells = shownCells(table);
  const { rowCount, colWidths } = tableGridGeometry(table, cells);
  const padding = (side: string) =>
    styleNumber(table.styleChanges, 'items', 'default', `pad_${side}`) ?? 2;
  const around = padding('left') + padding('right');
  const heights = context.languages.flatMap((language) =>
    resolveMatrixTexts(table, 'tableCells', cells, context.i18n, language).flatMap((row) =>
      row.map((text, column) => {
        const width = (colWidths[column] ?? 0) - around;
        return text ? wrappedHeight(table, 'items', { text, language, width }, context) : 0;
      }),
    ),
  );
  return { h: rowCount * (padding('top') + Math.max(...heights) + padding('bottom')) };
}

/** A title wraps in its bar, beside the buttons. One that is too long needs a wider window. */
export function windowTitle(win: WidgetNode, context: TextContext): Partial<Size> {
  const { themeDisplay } = context;
  const ofBar = (property: string) => themeMainNumber('lv_win@header', property, themeDisplay);
  const { left, right } = insetsOf(win, context);
  const buttons = (win.winButtons ?? []).map(({ width = 40 }) => width + ofBar('pad_column'));
  const taken = [left, ofBar('pad_left'), ...buttons, ofBar('pad_right'), right];
  const around = taken.reduce((sum, pixels) => sum + pixels, 0);
  const height = propsOf(win, 'lv_win').header_height;
  const widths = textsOf(win, 'title', context).map(({ text, language, font }) => {
    const width = win.w - around;
    const words = text.split(' ').map((word) => widthInFont(word, font.size, font.fontFile));
    const fits =
      Math.max(...words) <= width &&
      wrappedHeight(win, 'title', { text, language, width }, context) <= height;
    return fits ? 0 : around + widthInFont(text, font.size, font.fontFile);
  });
  return { w: Math.max(0, ...widths) };
}

interface WrappedText {
  readonly text: string;
  readonly language: string;
  readonly width: number;
}

function wrappedHeight(
  widget: WidgetNode,
  part: string,
  { text, language, width }: WrappedText,
  { fontOf, typographies, themeDisplay: { versionId: lvglVersion } }: TextContext,
): number {
  const { size: fontSize, fontFile } = fontOf(partFont(widget, part), language);
  const room = { fontSize, fontFile, width: Math.max(1, width), lvglVersion };
  const lineHeight = partLineHeight(widget, part, { typographies, language }, lvglVersion);
  return countLines(text, room) * lineHeight;
}
