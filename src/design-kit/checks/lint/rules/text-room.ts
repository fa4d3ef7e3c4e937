import type { Insets } from '../../../../model/geometry/insets.ts';
import { profileIdOf } from '../../../../model/lvgl/versions.ts';
import { defaultPresetFont, isPresetFont } from '../../../../model/typographies/preset-fonts.ts';
import type { WidgetNode } from '../../../../model/widgets/widget-node.ts';
import { reachOf } from '../../../text/letter-heights.ts';
import { breakLines } from '../../../text/text-size.ts';
import { fillColor, mainNumber, mainStyle } from '../../device/main-style.ts';
import { insetsOf, lineHeightOf, lineReachIn, partNumber } from '../../device/part-measures.ts';
import { type ShownText, widestLine } from '../../device/shown-texts.ts';
import type { LintContext } from '../lint-context.ts';
import type { PlacedWidget } from './rule.ts';

/** What a text takes in its widget, and what is wrong with the room that it has. */
export function neededRoom(placed: PlacedWidget, shown: ShownText, context: LintContext) {
  const { widget } = placed;
  const { text, font } = shown;
  const { fontFile, size: fontSize } = font;
  const line = lineReachIn(font, context, text);
  const lineHeight = line.above + line.below;
  const insets = insetsOf(widget, context);
  const inset = textInset(widget, insets, lineHeight, context);
  const shift = shiftOf(widget, insets);
  const mode = longModeOf(widget);
  const isWrapped = mode === 'WRAP' || mode === 'DOT';
  const { count, first, last, brokenWord } = breakLines(text, {
    fontSize,
    fontFile,
    width: isWrapped ? Math.max(1, widget.w - inset) : Infinity,
    letterSpace: mainNumber(widget, 'text_letter_space'),
    lvglVersion: context.themeDisplay.versionId,
  });
  const pitch = lineHeight + mainNumber(widget, 'text_line_space');
  const height = (count - 1) * pitch + lineHeight;
  const highest = line.above - reachOf(first, fontFile, fontSize).above;
  const deepest = height - line.below + reachOf(last, fontFile, fontSize).below;
  const room = roomForLines(placed, { height, lineHeight }, insets, context);
  const endsInDots = mode === 'DOT' && count > 1 && height > room.lines;
  const widest = widestLine(widget, shown);
  // The project's own fonts may have narrower letters than they are taken to have.
  const leastWidth = isPresetFont(fontFile)
    ? widest
    : widestLine(widget, { text, font: { ...font, fontFile: defaultPresetFont } });
  const showsBreak = mode === 'WRAP' || (brokenWord && (brokenWord.line + 2) * pitch <= widget.h);
  return {
    lines: count,
    height,
    singleLineWidth: widest + inset + shift,
    isTooHigh: endsInDots || highest < room.top - tolerance || deepest > room.bottom + tolerance,
    /** A higher widget cuts it off all the same. */
    isCutOff: !isWrapped && leastWidth > widget.w - inset + tolerance,
    isShifted: shift > 0 && count === 1 && leastWidth > widget.w - shift + tolerance,
    isIconAlone: count > 1 && /^[\uF000-\uF8FF]\s*$/.test(first) && !text.startsWith(`${first}\n`),
    touchesEdges:
      count === 1 && hasEdges(widget) && leastWidth > widget.w - inset - shift - 2 * leastAir,
    brokenWord: showsBreak ? brokenWord?.word : undefined,
  };
}

/** The edge of a letter is pale, and nobody misses it. */
const tolerance = 1;

/** Between a text and the edge of its button: less looks as if it were cut. */
export const leastAir = 2;

const hasEdges = (widget: WidgetNode) =>
  widget.type === 'lv_btn' && fillColor(widget) !== undefined;

interface RoomForLines {
  /** Between these letters can be seen. They count from where the first line begins. */
  readonly top: number;
  readonly bottom: number;
  /** What doesn't fit in here ends in dots, if it may. */
  readonly lines: number;
}

function roomForLines(
  { widget, place }: PlacedWidget,
  { height, lineHeight }: { readonly height: number; readonly lineHeight: number },
  insets: Insets,
  context: LintContext,
): RoomForLines {
  const { type, y, h } = widget;
  const inside = h - insets.top - insets.bottom;
  if (type === 'lv_label') {
    const isCutThere = profileIdOf(context.themeDisplay.versionId) === 'v9';
    // LVGL 8 lets a text hang out of its label, as far as there is room.
    const overhang = Math.min(Math.floor(lineHeight / 4), Math.max(0, place.room.h - y - h));
    const bottom = isCutThere ? inside : h - insets.top + overhang;
    return { top: 0, bottom, lines: inside };
  }
  const shownHeight = longModeOf(widget) ? Math.min(height, h) : height;
  const start =
    type === 'lv_checkbox'
      ? insets.top + partNumber(widget, 'indicator', 'pad_top', context)
      : insets.top + Math.trunc((inside - shownHeight) / 2);
  // In a button, a text that ends in dots has room for whole lines.
  const lines = h - (h % lineHeightOf(widget, context)) || h;
  return { top: -start, bottom: h - start, lines };
}

/** Absent for a text that neither wraps nor moves. */
export function longModeOf({ type, properties }: WidgetNode): string | undefined {
  if (type === 'lv_label') return String(properties.long_mode ?? 'WRAP');
  return properties.text_mode === undefined ? undefined : String(properties.text_mode);
}

/** What a text in the middle of its button loses when that has more padding on one side. */
function shiftOf(widget: WidgetNode, { left, right }: Insets): number {
  const isSideways = ['LEFT', 'RIGHT'].includes(String(mainStyle(widget, 'text_align')));
  return widget.type === 'lv_btn' && !isSideways ? Math.abs(left - right) : 0;
}

/** What the widget keeps of its width for itself. */
function textInset(
  widget: WidgetNode,
  { left, right }: Insets,
  lineHeight: number,
  context: LintContext,
): number {
  if (widget.type === 'lv_label') return left + right;
  if (widget.type === 'lv_checkbox') {
    // The box to tick is as high as a line, and has a padding of its own.
    const padding = partNumber(widget, 'indicator', 'pad_left', context);
    return left + lineHeight + 2 * padding + partNumber(widget, 'main', 'pad_column', context);
  }
  // A text on one side begins after the padding; one in the middle has all of the button.
  const align = mainStyle(widget, 'text_align');
  if (align === 'LEFT') return left;
  return align === 'RIGHT' ? right : 0;
}
