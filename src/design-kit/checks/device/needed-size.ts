import { ownValue } from '../../../base/own-value.ts';
import type { Size } from '../../../model/geometry/box.ts';
import { profileCapabilities } from '../../../model/lvgl/profiles.ts';
import { themeMainNumber } from '../../../model/lvgl/theme-styles.ts';
import { profileIdOf } from '../../../model/lvgl/versions.ts';
import { buttonRowsOrDefault } from '../../../model/widgets/button-rows.ts';
import { chartAxesOf } from '../../../model/widgets/chart-axes.ts';
import { meterContents } from '../../../model/widgets/meter-contents.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { scaleSpecOf } from '../../../model/widgets/scale-spec.ts';
import { shownButtonRows } from '../../../model/widgets/shown-entries.ts';
import type { WidgetType } from '../../../model/widgets/widget-catalogue.ts';
import type { ChartSide } from '../../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { widthInFont, wordsOf } from '../../text/text-size.ts';
import { arcTextSize } from './arc-text.ts';
import { type Dial, leastNumberRadius } from './dial-numbers.ts';
import { insetsOf, lineHeightOf, ownFont, partNumber } from './part-measures.ts';
import { textsOf, widestLine } from './shown-texts.ts';
import type { TextContext } from './text-context.ts';
import { messageRows, spanLines, tableRows, windowTitle, wrappedSize } from './wrapped-texts.ts';

/** The least size at which all that LVGL draws in a widget is whole. Nothing where any size will do. */
export function neededSize(widget: WidgetNode, context: TextContext): Partial<Size> {
  return ownValue(neededSizes, widget.type)?.(widget, context) ?? {};
}

type NeededSize = (widget: WidgetNode, context: TextContext) => Partial<Size> | undefined;

const neededSizes: Readonly<Record<string, NeededSize | undefined>> = {
  lv_arc: ring,
  lv_arclabel: arcTextSize,
  lv_btnmatrix: buttonRows,
  lv_calendar: calendarDays,
  lv_chart: chartMarks,
  lv_imgbtn: imageText,
  lv_keyboard: keys,
  lv_menu: menuWords,
  lv_meter: meterNumbers,
  lv_msgbox: messageRows,
  lv_qrcode: codeModules,
  lv_scale: scaleNumbers,
  lv_span: spanLines,
  lv_spinbox: spinboxLine,
  lv_spinner: ring,
  lv_table: tableRows,
  lv_textarea: textAreaLine,
  lv_win: windowTitle,
} satisfies Partial<Record<WidgetType, NeededSize>>;

/** The text on a picture doesn't wrap. */
function imageText(button: WidgetNode, context: TextContext): Partial<Size> {
  const texts = textsOf(button, 'text', context);
  if (texts.length === 0) return {};
  return {
    w: Math.max(...texts.map((each) => widestLine(button, each))),
    h: lineHeightOf(button, context),
  };
}

/** Most rows have ten to twelve narrow keys. */
function keys(keyboard: WidgetNode, context: TextContext): Size {
  const { left, right, top, bottom } = insetsOf(keyboard, context);
  const gap = partNumber(keyboard, 'main', 'pad_row', context);
  return {
    w: left + 12 * ownFont(keyboard, context).size + right,
    h: top + 4 * lineHeightOf(keyboard, context) + 3 * gap + bottom,
  };
}

/** How much of a menu its sidebar takes, and what the edges of that and of its items take. */
const sidebarShare = 0.3;
const sidebarEdges = { v8: 4, v9: 1 };

/** Texts break between their words, but a word without room breaks anywhere. */
function menuWords(menu: WidgetNode, context: TextContext): Partial<Size> {
  const { left, right } = insetsOf(menu, context);
  const words = (menu.menuItems ?? []).flatMap(wordsOf);
  const widest = Math.max(0, ...words.map((word) => textWidth(menu, word, context)));
  // The theme pads an item as it does a button above its text.
  const padding = 2 * themeMainNumber('lv_btn', 'pad_top', context.themeDisplay);
  const edges = sidebarEdges[profileIdOf(context.themeDisplay.versionId)];
  return { w: left + (widest + padding + edges) / sidebarShare + right };
}

/** Without that room, the number moves when it changes. Nobody sees it move by a pixel. */
function spinboxLine(widget: WidgetNode, context: TextContext): Partial<Size> {
  const { top, bottom } = insetsOf(widget, context);
  return { h: top + lineHeightOf(widget, context) + bottom - 1 };
}

/** Without wrapping, LVGL cuts what is wider; else only words break. Of a password it shows dots. */
function textAreaLine(area: WidgetNode, context: TextContext): Partial<Size> {
  const { left, right, top, bottom } = insetsOf(area, context);
  const { wrap_mode: wrapMode, password_mode: passwordMode } = propsOf(area, 'lv_textarea');
  const shown = passwordMode === 'ON' ? ['placeholder'] : ['placeholder', 'text'];
  const room = area.w - left - right;
  const widths = shown
    .flatMap((property) => textsOf(area, property, context))
    .map(({ text, language, font }) =>
      wrapMode === 'ON'
        ? wrappedSize(area, 'main', { text, language, width: room }, context).w
        : widthInFont(text, font.size, font.fontFile),
    )
    .map((width) => left + width + right);
  return { w: Math.max(0, ...widths), h: top + lineHeightOf(area, context) + bottom };
}

function buttonRows(matrix: WidgetNode, context: TextContext): Partial<Size> {
  const { top, bottom } = insetsOf(matrix, context);
  const rows = buttonRowsOrDefault(shownButtonRows(matrix)).length;
  const gap = partNumber(matrix, 'main', 'pad_row', context);
  return { h: top + rows * lineHeightOf(matrix, context) + (rows - 1) * gap + bottom };
}

/** The row with the arrows is as high on all displays. */
const calendarHeader = 43;
/** The widest name of a day. */
const dayName = 'We';
/** The names, and six weeks. */
const calendarRows = 7;
/** What a row needs, in parts of the font's size, until its frames cross the numbers. */
const calendarRowHeight = 1.15;

function calendarDays(calendar: WidgetNode, context: TextContext): Partial<Size> {
  const ofDays = (property: string) =>
    themeMainNumber('lv_calendar@btnmatrix', property, context.themeDisplay);
  const border = partNumber(calendar, 'main', 'border_width', context);
  const around = 2 * (border + ofDays('pad_top')) - ofDays('pad_row');
  return {
    w: around + 7 * textWidth(calendar, dayName, context),
    h: around + calendarHeader + calendarRows * calendarRowHeight * ownFont(calendar, context).size,
  };
}

/** Smaller ones have no hole. */
function ring(widget: WidgetNode, context: TextContext): Size {
  const side = 2.5 * partNumber(widget, 'indicator', 'arc_width', context);
  return { w: side, h: side };
}

/** How many bytes have room in QR codes of 21, 25, 29, … modules a side, as LVGL makes them. */
const codeCapacities = [14, 26, 42, 62, 84, 106, 122, 152, 180, 213];

/** A camera can't tell modules of one pixel apart. */
function codeModules(code: WidgetNode): Size {
  const { length } = new TextEncoder().encode(propsOf(code, 'lv_qrcode').data);
  const larger = codeCapacities.filter((capacity) => capacity < length).length;
  const side = 2 * (21 + 4 * larger);
  return { w: side, h: side };
}

/** LVGL 8 spreads the numbers of an axis along its side. */
function chartMarks(chart: WidgetNode, context: TextContext): Size | undefined {
  const { versionId } = context.themeDisplay;
  if (!profileCapabilities(versionId).chartAxisTickAndZoom) return undefined;
  const { left, right, top, bottom } = insetsOf(chart, context);
  const lengthOf = (sides: readonly ChartSide[]) => {
    const numbered = chartAxesOf(chart).filter(
      (axis) => axis.enableTick && axis.enableLabel && sides.includes(axis.axis),
    );
    const gaps = Math.max(0, ...numbered.map(({ majorCount = 0 }) => majorCount - 1));
    return gaps * leastMarkGap;
  };
  return {
    w: left + lengthOf(['top', 'bottom']) + right,
    h: top + lengthOf(['left', 'right']) + bottom,
  };
}

/** In pixels, from the middle of a number to the next: they are digits of 14 px. */
const leastMarkGap = 14;

function meterNumbers(meter: WidgetNode, context: TextContext): Size {
  const { left, right } = insetsOf(meter, context);
  const sides = meterContents(meter).scales.map((scale) => {
    const majorEvery = scale.majorEnabled === false ? 0 : scale.majorNth;
    const radius = numberRadius(meter, { ...scale, ticks: scale.ticksCount, majorEvery }, context);
    return radius && left + right + 2 * (radius + scale.majorHei + scale.labelGap);
  });
  const side = Math.max(...sides);
  return { w: side, h: side };
}

/** Between the ticks of a round scale and the middle of their numbers. */
const scaleLabelGap = 15;

function scaleNumbers(scale: WidgetNode, context: TextContext): Size | undefined {
  const spec = scaleSpecOf(scale);
  if (spec.mode !== 'ROUND_INNER' || !spec.labelShow) return undefined;
  const dial = { ...spec, ticks: spec.totalTickCount, majorEvery: spec.majorTickEvery };
  const radius = numberRadius(scale, dial, context);
  const length = partNumber(scale, 'indicator', 'length', context);
  const side = radius && 2 * (radius + length + scaleLabelGap);
  return { w: side, h: side };
}

function numberRadius(widget: WidgetNode, dial: Dial, context: TextContext): number {
  // Digits are lower than their line.
  const digitHeight = 0.75 * ownFont(widget, context).size;
  return leastNumberRadius(dial, digitHeight, (text) => textWidth(widget, text, context));
}

function textWidth(widget: WidgetNode, text: string, context: TextContext): number {
  const { size, fontFile } = ownFont(widget, context);
  return widthInFont(text, size, fontFile);
}
