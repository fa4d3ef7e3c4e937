/*
 * Reports a widget that is too small for what it draws and, where it can, offers a repair. The
 * shared widths are checked first, then the needed size, and the arc length only if neither of
 * these has found anything. A size problem becomes smaller padding for a textarea or spinbox that
 * is wide enough but too low, and otherwise a larger box. That box comes without a fix where it
 * would reach beyond the room of its place.
 */
import { propsOf } from '../../../../model/widgets/props-of.ts';
import type { WidgetType } from '../../../../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../../../../model/widgets/widget-node.ts';
import { ceilToGrid } from '../../../metrics.ts';
import { neededSize } from '../../device/needed-size.ts';
import { lineHeightOf, partNumber } from '../../device/part-measures.ts';
import type { LintContext } from '../lint-context.ts';
import type { LintProblem } from '../lint-finding.ts';
import { arcLength } from './arc-length.ts';
import { placeFix, placeOfHeight } from './place-fix.ts';
import type { PlacedWidget, WidgetRule } from './rule.ts';
import { sharesFit } from './shared-width.ts';

/** Whether a widget is large enough for what LVGL draws in it: its buttons, its days, its line. */
export const contentsFit: WidgetRule = (placed, context) => {
  const texts = sharesFit(placed, context);
  // One repair for both, as either alone would leave the widget as it is: with a problem.
  const size = sizeFits(placed, context, { keepsPadding: texts?.fix !== undefined });
  if (!texts?.fix || !size?.fix) return texts ?? size ?? arcLength(placed, context);
  // With keepsPadding set, the size fix can only come from tooSmall, so no padding styles get in
  // here. Where both fixes name the same argument, that of the texts wins.
  const args = { ...size.fix.args, ...texts.fix.args };
  return { ...texts, fix: { ...texts.fix, args } };
};

function sizeFits(
  placed: PlacedWidget,
  context: LintContext,
  { keepsPadding }: { readonly keepsPadding: boolean },
): LintProblem | undefined {
  const { widget } = placed;
  const { w = 0, h = 0 } = neededSize(widget, context);
  // Below the buttons of a message, nobody misses half of the padding.
  const spare =
    widget.type === 'lv_msgbox' ? partNumber(widget, 'main', 'pad_bottom', context) / 2 : 0;
  // The allowance counts for the height only: with a pad_bottom of 20 and a needed height of 100,
  // a message box passes from 90px on.
  if (widget.w >= w && widget.h >= h - spare) return undefined;
  const isLowArea = typesWithLine.includes(widget.type) && widget.w >= w;
  const padded = isLowArea && !keepsPadding && lessPadding(widget, h, context);
  return padded || tooSmall(placed, w, h);
}

const typesWithLine: readonly string[] = ['lv_textarea', 'lv_spinbox'] satisfies WidgetType[];

function tooSmall(placed: PlacedWidget, w: number, h: number): LintProblem {
  const { widget, place } = placed;
  const { varName, type, x } = widget;
  const fitting = {
    w: Math.max(widget.w, ceilToGrid(w)),
    ...placeOfHeight(placed, Math.max(widget.h, ceilToGrid(h))),
  };
  const canWrap =
    type === 'lv_textarea' && widget.w < w && propsOf(widget, type).wrap_mode !== 'ON';
  const otherwise = canWrap ? ', or set wrap_mode to ON and leave room for more lines' : '';
  // A larger button would stretch its picture.
  const hasRoom =
    type !== 'lv_imgbtn' && x + fitting.w <= place.room.w && fitting.y + fitting.h <= place.room.h;
  return {
    severity: 'warning',
    message: `${varName} (${type}) is ${widget.w}x${widget.h}px, too small for what is drawn in it: that overlaps, is cut off, or breaks in the middle of a word.`,
    hint: `Enlarge it to about ${fitting.w}x${fitting.h}px${otherwise}.`,
    ...(hasRoom && { fix: placeFix(widget, fitting) }),
  };
}

/** A line scrolls when the padding takes its room. Absent: it is too low without. */
function lessPadding(
  widget: WidgetNode,
  neededHeight: number,
  context: LintContext,
): LintProblem | undefined {
  const { id, varName, type, h } = widget;
  const border = partNumber(widget, 'main', 'border_width', context);
  // Half of what the line leaves free, less the border: 40px of height with a 20px line and a 2px
  // border gives 8. Rounding down keeps line, borders and both paddings within the height.
  const padding = Math.floor((h - lineHeightOf(widget, context)) / 2) - border;
  // Line and borders alone are too high here, so the caller falls back to tooSmall. A padding of
  // exactly 0 is still a remedy.
  if (padding < 0) return undefined;
  const styles = { pad_top: padding, pad_bottom: padding };
  const flaw = type === 'lv_spinbox' ? 'moves its number up and down' : 'shows a scroll bar';
  return {
    severity: 'warning',
    message: `${varName} (${type}) is ${h}px high and ${flaw}: with its padding a line needs ${neededHeight}px.`,
    hint: `Set pad_top and pad_bottom to ${padding}, or make it ${ceilToGrid(neededHeight)}px high.`,
    fix: { tool: 'widget_set_style', args: { id, styles } },
  };
}
