/*
 * Works out how large message boxes, spans, tables and windows must be for their wrapping texts.
 * The space around a text is taken off first, wrappedSize breaks the text in the width that is
 * left, and the space is added back to the result. Texts are measured per language and the largest
 * result counts, so one size serves them all. A side that is absent from a result is one that
 * nothing is said about. A text width of 0 means that no word had to be broken, not that the text
 * is empty.
 */
import type { Size } from '../../../model/geometry/box.ts';
import { themeMainNumber } from '../../../model/lvgl/theme-styles.ts';
import { profileIdOf } from '../../../model/lvgl/versions.ts';
import { styleNumber } from '../../../model/styles/style-value.ts';
import { resolveWidgetTexts } from '../../../model/texts/bound-texts.ts';
import { defaultTypographyId } from '../../../model/typographies/default-typography.ts';
import { toTypographyRef } from '../../../model/typographies/typography-ref.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { shownCells } from '../../../model/widgets/shown-entries.ts';
import { tableGridGeometry } from '../../../model/widgets/table-grid.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { breakLines, widthInFont, wordsOf } from '../../text/text-size.ts';
import { partFont } from './main-style.ts';
import { insetsOf, lineHeightIn, lineHeightOf, partNumber } from './part-measures.ts';
import { textsOf } from './shown-texts.ts';
import type { TextContext } from './text-context.ts';

// How large widgets have to be for the texts that wrap in them.

/** How much higher LVGL 8's buttons are than their line, and the one that closes the box. */
const messageButtonPadding = 13;
const closeButtonPadding = 8;

/** What has no room is scrolled out of sight, the buttons first. */
export function messageRows(box: WidgetNode, context: TextContext): Partial<Size> {
  // LVGL 9 has a header, a content area and a footer with theme sizes of their own. For other
  // versions the box is a column of rows with gaps between them, so the two cases are added up
  // separately.
  const { themeDisplay } = context;
  const { versionId } = themeDisplay;
  const { title, close_btn: canClose, btn_height: buttonHeight } = propsOf(box, 'lv_msgbox');
  const { left, right, top, bottom } = insetsOf(box, context);
  // A close button needs the title row even when there is no title.
  const hasTitle = Boolean(title) || Boolean(box.textKeys?.title) || canClose;
  // Buttons with blank texts don't count, here and in buttonRowWidth, so a box with only such
  // buttons gets no button row.
  const hasButtons = Boolean(box.msgboxButtons?.some((text) => text.trim()));
  const width = box.w - left - right;
  if (profileIdOf(versionId) === 'v9') {
    const ofRow = (row: string, property: string) =>
      themeMainNumber(`lv_msgbox@${row}`, property, themeDisplay);
    // The left padding stands for both sides, as the top one does for the height below.
    const padding = 2 * ofRow('content', 'pad_left');
    // The padding of the content narrows the text before it is broken. It is added to the width
    // again only if text.w isn't 0, or a text without broken words would seem to ask for width.
    const text = messageSize(box, width - padding, context);
    const titleBar = hasTitle ? ofRow('header', 'height') : 0;
    const buttonBar = hasButtons ? ofRow('footer', 'height') : 0;
    const content = text.h + 2 * ofRow('content', 'pad_top');
    return {
      w: left + Math.max(text.w && text.w + padding, buttonRowWidth(box, context)) + right,
      h: top + titleBar + content + buttonBar + bottom,
    };
  }
  // The buttons are as high as the default font asks for.
  const lineHeight = lineHeightIn(
    context.fontOf(toTypographyRef(defaultTypographyId), ''),
    context,
  );
  // Here the text has the whole inner width, as no padding of a content area is taken off.
  const text = messageSize(box, width, context);
  // Rows without height are dropped, so that they get no gap. With a default line of 16, a close
  // button asks for a title row of at least 16 + 8 = 24, and buttons without a set height for 16 +
  // 13 = 29.
  const rows = [
    hasTitle
      ? Math.max(lineHeightOf(box, context), canClose ? lineHeight + closeButtonPadding : 0)
      : 0,
    text.h,
    hasButtons ? (buttonHeight ?? lineHeight + messageButtonPadding) : 0,
  ].filter((height) => height > 0);
  // Gaps lie only between rows: three rows have two. The lower bound keeps a box without rows from
  // getting a negative gap.
  const gaps = Math.max(0, rows.length - 1) * partNumber(box, 'main', 'pad_row', context);
  return {
    w: left + text.w + right,
    h: rows.reduce((sum, height) => sum + height, top + gaps + bottom),
  };
}

function messageSize(box: WidgetNode, width: number, context: TextContext): Size {
  // The widest and the highest result may come from different languages, so the size can be larger
  // than any single text needs.
  const sizes = textsOf(box, 'text', context).map(({ text, language }) =>
    wrappedSize(box, 'text', { text, language, width }, context),
  );
  return largestOf(sizes);
}

/** LVGL 9 makes the buttons as wide as their texts. Those without room lie on each other. */
function buttonRowWidth(box: WidgetNode, { i18n, languages, ...context }: TextContext): number {
  // A set button width replaces the text width together with its padding. Without it, texts of 30
  // and 50 with a padding of 10 on either side need 50 + 70 = 120.
  const { btn_width: buttonWidth } = propsOf(box, 'lv_msgbox');
  const padding = 2 * themeMainNumber('lv_btn', 'pad_left', context.themeDisplay);
  const widths = languages.map((language) => {
    const { size, fontFile } = context.fontOf(partFont(box, 'button'), language);
    const { msgboxButtons = [] } = resolveWidgetTexts(box, i18n, language);
    return msgboxButtons
      .filter((text) => text.trim())
      .map((text) => buttonWidth ?? widthInFont(text, size, fontFile) + padding)
      .reduce((sum, width) => sum + width, 0);
  });
  return Math.max(...widths);
}

/** LVGL leaves out the lines that have no room, unless the widget grows with its text. */
export function spanLines(widget: WidgetNode, context: TextContext): Partial<Size> {
  const { spanItems = [] } = widget;
  // The pieces are measured as one text in the widget's own font, which works only if none of them
  // brings another font. Otherwise no size is given.
  const hasOneFont = spanItems.every(({ font }) => !font);
  if (propsOf(widget, 'lv_span').mode !== 'FIXED' || !hasOneFont) return {};
  const { left, right, top, bottom } = insetsOf(widget, context);
  const width = widget.w - left - right;
  const sizes = context.languages.map((language) => {
    const { spanItems: pieces = [] } = resolveWidgetTexts(widget, context.i18n, language);
    // Pieces are joined without a space, so a word may run from one piece into the next and is
    // broken as one.
    const text = pieces.map((piece) => piece.text).join('');
    return wrappedSize(widget, 'main', { text, language, width }, context);
  });
  const { w, h } = largestOf(sizes);
  return { w: left + w + right, h: top + h + bottom };
}

/** A cell with more lines makes its row higher, which pushes the last rows out of sight. */
export function tableRows(table: WidgetNode, context: TextContext): Partial<Size> {
  const cells = shownCells(table);
  const { rowCount, colWidths } = tableGridGeometry(table, cells);
  // Only padding set on the cells themselves is looked up; without it, 2 is taken for a side.
  const padding = (side: string) =>
    styleNumber(table.styleChanges, 'items', 'default', `pad_${side}`) ?? 2;
  const around = padding('left') + padding('right');
  const heights = context.languages.flatMap((language) =>
    shownCells(resolveWidgetTexts(table, context.i18n, language)).flatMap((row) =>
      row.map((text, column) => {
        // A column without a known width comes out negative here. wrappedSize raises such widths
        // to 1.
        const width = (colWidths[column] ?? 0) - around;
        return text ? wrappedSize(table, 'items', { text, language, width }, context).h : 0;
      }),
    ),
  );
  // Every row counts as high as the tallest cell in any language. Three rows with a tallest text
  // of 32 and paddings of 2 give 3 * 36 = 108.
  return { h: rowCount * (padding('top') + Math.max(...heights) + padding('bottom')) };
}

/** A title wraps in its bar, beside the buttons. One that is too long needs a wider window. */
export function windowTitle(win: WidgetNode, context: TextContext): Partial<Size> {
  const { themeDisplay } = context;
  const ofBar = (property: string) => themeMainNumber('lv_win@header', property, themeDisplay);
  const { left, right } = insetsOf(win, context);
  // Each button takes its width, 40 unless set, and one column gap.
  const buttons = (win.winButtons ?? []).map(({ width = 40 }) => width + ofBar('pad_column'));
  const taken = [left, ofBar('pad_left'), ...buttons, ofBar('pad_right'), right];
  const around = taken.reduce((sum, pixels) => sum + pixels, 0);
  const height = propsOf(win, 'lv_win').header_height;
  const widths = textsOf(win, 'title', context).map(({ text, language, font }) => {
    const width = win.w - around;
    const words = text.split(' ').map((word) => widthInFont(word, font.size, font.fontFile));
    // Both tests are needed: a long word can be too wide although the line count fits, and short
    // words can take too many lines for the bar.
    const fits =
      Math.max(...words) <= width &&
      wrappedSize(win, 'title', { text, language, width }, context).h <= height;
    // 0 stands for a title that fits. For one that doesn't, the window is made wide enough for the
    // whole title on a single line: 90 around a title of 150 gives 240.
    return fits ? 0 : around + widthInFont(text, font.size, font.fontFile);
  });
  return { w: Math.max(0, ...widths) };
}

/**
 * The width is what is left inside the widget. It may be zero or negative.
 */
interface WrappedText {
  readonly text: string;
  readonly language: string;
  readonly width: number;
}

/**
 * The 0 keeps an empty list from giving -Infinity.
 */
const largestOf = (sizes: readonly Size[]): Size => ({
  w: Math.max(0, ...sizes.map(({ w }) => w)),
  h: Math.max(0, ...sizes.map(({ h }) => h)),
});

/** How high a text gets, and the width that it lacks when words break in the middle. */
export function wrappedSize(
  widget: WidgetNode,
  part: string,
  { text, language, width }: WrappedText,
  context: TextContext,
): Size {
  const font = context.fontOf(partFont(widget, part), language);
  const room = {
    fontSize: font.size,
    fontFile: font.fontFile,
    width: Math.max(1, width),
    lvglVersion: context.themeDisplay.versionId,
  };
  const { count, brokenWord } = breakLines(text, room);
  // Words are measured only if one had to be broken. The width is then that of the widest word, so
  // that fixing one break doesn't leave another.
  const words = brokenWord ? [brokenWord.word, ...wordsOf(text)] : [];
  return {
    w: Math.max(0, ...words.map((word) => widthInFont(word, font.size, font.fontFile))),
    h: count * lineHeightIn(font, context),
  };
}
