import { mixColors } from '../../../../model/styles/mix-colors.ts';
import type { StyleValue } from '../../../../model/styles/style-change.ts';
import { styleValue } from '../../../../model/styles/style-value.ts';
import type { WidgetType } from '../../../../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../../../../model/widgets/widget-node.ts';
import { contrastRatio } from '../../../color.ts';
import type { DesignTheme } from '../../../themes.ts';
import { type LaterLook, laterLooks } from '../../device/later-looks.ts';
import {
  fillColor,
  hexColor,
  mainColor,
  mainStyle,
  usualTextColor,
} from '../../device/main-style.ts';
import { colorBehindContent } from '../../layout/ground-of.ts';
import type { LintContext } from '../lint-context.ts';
import type { LintProblem } from '../lint-finding.ts';
import type { PlacedWidget, WidgetRule } from './rule.ts';

/** Whether texts and lines stand out from what lies behind them, at first and later on. */
export const contrast: WidgetRule = (placed, context) => {
  const atFirst = faintIn(placed, context);
  if (atFirst) return atFirst;
  for (const look of laterLooks(placed.widget, context)) {
    const later = faintIn({ ...placed, widget: look.widget }, context, look);
    if (later) return later;
  }
  return undefined;
};

function faintIn(
  placed: PlacedWidget,
  context: LintContext,
  look?: LaterLook,
): LintProblem | undefined {
  const inks = inksOf(placed, context);
  const background = inks.length > 0 && colorBehindContent(placed.widget, placed.ground);
  if (!background) return undefined;
  const opacity = ownOpacity(placed.widget);
  const faint = inks
    .map((ink) => ({ ...ink, color: mixColors(background, ink.color, opacity) }))
    .map((ink) => ({ ...ink, ratio: contrastRatio(ink.color, background) }))
    .filter(({ ratio, required }) => ratio < required)
    .sort((a, b) => a.ratio - b.ratio);
  return faint[0] && tooFaint(placed, { ...faint[0], look }, background, context);
}

/** How much is seen of a widget's text: nothing at 0, all at 1. */
function ownOpacity(widget: WidgetNode): number {
  const [text, whole] = ['text_opa', 'opa'].map((each) => Number(mainStyle(widget, each) ?? 255));
  return ((text ?? 0) * (whole ?? 0)) / 255 ** 2;
}

/** What is drawn in one colour. */
interface Ink {
  readonly what: 'text' | 'line' | 'ticks';
  readonly color: string;
  /** The least ratio of its contrast. */
  readonly required: number;
  /** The style of the widget's main part that sets the colour. Absent: more than one does. */
  readonly style?: 'text_color' | 'line_color';
}

function inksOf(placed: PlacedWidget, context: LintContext): readonly Ink[] {
  const { widget } = placed;
  if (widget.type === 'lv_line') {
    // Who chose a faint line wants one.
    const style = 'line_color';
    return mainStyle(widget, style) === undefined
      ? [{ what: 'line', color: usualTextColor(widget.type), required: 3, style }]
      : [];
  }
  if (!hasText(widget, context)) return [];
  const color = mainColor(widget, 'text_color') ?? colorLeftOpen(placed);
  const required = hasLargeLetters(widget, context) ? 3 : 4.5;
  const text = (each: string | undefined, style?: Ink['style']): readonly Ink[] =>
    each ? [{ what: 'text', color: each, required, style }] : [];
  if (widget.type === 'lv_span') {
    return (widget.spanItems ?? []).flatMap((item) =>
      item.color ? text(hexColor(item.color)) : text(color, 'text_color'),
    );
  }
  if (widget.type === 'lv_scale') {
    const ticks = styleValue(widget.styleChanges, 'indicator', 'default', 'line_color');
    return [
      ...text(color, 'text_color'),
      { what: 'ticks', color: hexColor(ticks) ?? usualTextColor(widget.type), required: 3 },
    ];
  }
  return text(color, 'text_color');
}

/** Large letters can be read sooner. */
function hasLargeLetters(widget: WidgetNode, { languages, fontOf }: LintContext): boolean {
  const font = mainStyle(widget, 'text_font');
  return languages.every((language) => fontOf(font, language).size >= 24);
}

/** The colour of texts that have none of their own. Absent: it can't be told. */
function colorLeftOpen({ widget: { type }, place }: PlacedWidget): string | undefined {
  const isOnItsOwn = type === 'lv_btn' || typesOnTheirOwn.includes(type);
  return isOnItsOwn ? usualTextColor(type) : place.textColor;
}

function hasText(
  { id, type, properties, textKeys }: WidgetNode,
  { effects }: LintContext,
): boolean {
  if (!typesWithText.includes(type)) return typesAlwaysWithText.includes(type);
  return Boolean(properties.text || textKeys?.text) || effects.textsFor(id).length > 0;
}

const typesWithText: readonly string[] = [
  'lv_label',
  'lv_btn',
  'lv_checkbox',
  'lv_arclabel',
] satisfies WidgetType[];

/** Types whose texts LVGL writes in its own colour, on a ground of its own. */
const typesOnTheirOwn: readonly string[] = [
  'lv_textarea',
  'lv_dropdown',
  'lv_roller',
  'lv_spinbox',
  'lv_calendar',
  'lv_meter',
] satisfies WidgetType[];

const typesAlwaysWithText: readonly string[] = [...typesOnTheirOwn, 'lv_span', 'lv_scale'];

interface FaintInk extends Ink {
  readonly ratio: number;
  readonly look?: LaterLook;
}

function tooFaint(
  placed: PlacedWidget,
  ink: FaintInk,
  background: string,
  { theme }: LintContext,
): LintProblem {
  const { widget } = placed;
  const { what, color, required, ratio, look } = ink;
  const { hint, styles } = remedyFor(placed, ink, background, theme);
  const canBeSet = !look || look.state !== undefined;
  const args = { id: widget.id, ...(look?.state && { state: look.state }), styles };
  // Rounded down: "4.5:1, below 4.5:1" would say nothing.
  const shownRatio = (Math.floor(ratio * 10) / 10).toFixed(1);
  return {
    severity: 'warning',
    message: `${widget.varName}${look ? ` ${look.when}` : ''}: ${what} ${color} on ${background} has contrast ${shownRatio}:1, below ${required}:1.`,
    hint,
    details: { ratio: Math.round(ratio * 100) / 100, required, textColor: color, background },
    ...(styles && canBeSet && { fix: { tool: 'widget_set_style', args } }),
  };
}

interface Remedy {
  readonly hint: string;
  /** Absent: the widget's own styles can't help, or it can't be told which. */
  readonly styles?: Readonly<Record<string, StyleValue>>;
}

function remedyFor(
  { widget, place }: PlacedWidget,
  { what, color, required, style }: FaintInk,
  background: string,
  theme: DesignTheme | undefined,
): Remedy {
  const isBare = theme && place.isBare && background === place.color;
  // A colour alone doesn't fill types that show what lies under them.
  const unseenFill = fillColor(widget) ? undefined : mainColor(widget, 'bg_color');
  const needsOpacity =
    unseenFill !== undefined &&
    mainStyle(widget, 'bg_opa') === undefined &&
    contrastRatio(color, unseenFill) >= required;
  if (needsOpacity) {
    const hint = `Its bg_color ${unseenFill} is not shown without bg_opa 255.`;
    return isBare ? { hint } : { hint, styles: { bg_opa: 255 } };
  }
  if (ownOpacity(widget) < 1) return { hint: 'It is see-through: raise its text_opa or opa.' };
  if (isBare) {
    return {
      hint: `The screen is transparent, which the device shows white. Give it the background of the theme: screen_update with background "${theme.colors.background}".`,
    };
  }
  if (what === 'ticks') {
    return {
      hint: 'Set a lighter or darker line_color for its parts main, indicator and items, and arc_color for main.',
    };
  }
  const { colors } = theme ?? {};
  const themeColors = colors ? [colors.text, colors.textMuted, colors.onPrimary] : [];
  const readable = [...themeColors, '#FFFFFF', '#000000'].find(
    (each) => contrastRatio(each, background) >= required,
  );
  return {
    hint: `Use a lighter or darker ${what} color; theme tokens (theme_apply) already meet the ratio.`,
    ...(style && readable && { styles: { [style]: readable } }),
  };
}
