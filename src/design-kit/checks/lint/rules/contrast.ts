import { ownValue } from '../../../../base/own-value.ts';
import { mixColors } from '../../../../model/styles/mix-colors.ts';
import { getStyleGroups } from '../../../../model/styles/offered-groups.ts';
import type { StyleValue } from '../../../../model/styles/style-change.ts';
import type { StylePart } from '../../../../model/styles/style-parts.ts';
import { styleValue } from '../../../../model/styles/style-value.ts';
import type { WidgetNode } from '../../../../model/widgets/widget-node.ts';
import { contrastRatio } from '../../../color.ts';
import type { DesignTheme } from '../../../themes.ts';
import {
  fillColor,
  hexColor,
  isRecoloring,
  mainStyle,
  partFont,
  usualTextColor,
} from '../../device/main-style.ts';
import { type TextPart, textParts } from '../../device/text-parts.ts';
import { type TextSurface, textSurface } from '../../device/text-surface.ts';
import type { LintContext } from '../lint-context.ts';
import type { LintProblem } from '../lint-finding.ts';
import type { PlacedWidget } from './rule.ts';

/** What has given a widget other colours than it has at first. */
export interface Occasion {
  /** Such as "after ok LV_EVENT_CLICKED". */
  readonly when: string;
  readonly state?: string;
}

/** The texts and lines of a widget that hardly stand out from what lies behind them, in all states. */
export function contrast(
  placed: PlacedWidget,
  context: LintContext,
  occasion?: Occasion,
): readonly LintProblem[] {
  const problems = new Map<string, LintProblem>();
  for (const ink of inksOf(placed, context)) {
    const { textColor, ground, isUsual } = ink.surface;
    const share = shareSeen(placed.widget, ink);
    // What can't be seen at all is hidden on purpose, as before it fades in.
    if (!textColor || !ground || isUsual || share === 0) continue;
    const color = mixColors(ground, textColor, share);
    const ratio = contrastRatio(color, ground);
    const key = `${ink.name} ${ink.state}`;
    const isDim = [ink.state, occasion?.state].some((state) => state && dimStates.includes(state));
    const limit = isDim ? leastSeen : ink.required;
    if (ratio >= limit || problems.has(key)) continue;
    problems.set(key, tooFaint(placed, { ...ink, color, ground, ratio, limit, occasion }, context));
  }
  return [...problems.values()];
}

/** A press passes, and what is disabled is dim on purpose: its texts only must not vanish. */
const dimStates: readonly string[] = ['pressed', 'disabled'];
const leastSeen = 1.5;

/** What is drawn in one colour. */
interface Ink {
  readonly what: 'text' | 'line' | 'ticks';
  /** What is drawn, and which of them where the widget has several. */
  readonly name: string;
  readonly part: StylePart;
  readonly state: string;
  readonly surface: TextSurface;
  /** The least ratio of its contrast. */
  readonly required: number;
}

function inksOf(placed: PlacedWidget, context: LintContext): readonly Ink[] {
  const { widget } = placed;
  const outside = surfaceAround(placed);
  const inkOf = (what: Ink['what'], textPart: TextPart, state = 'default'): Ink => ({
    what,
    name: what === 'text' ? nameOfText(textPart) : what,
    part: textPart.part,
    state,
    surface: textSurface(widget, textPart, state, outside, context.themeDisplay),
    required: what !== 'text' || hasLargeLetters(widget, textPart.part, context) ? 3 : 4.5,
  });
  const colored = (ink: Ink, textColor: string | undefined): Ink => ({
    ...ink,
    surface: { ...ink.surface, textColor },
  });

  if (widget.type === 'lv_line') {
    // Who chose a faint line wants one.
    const isChosen = mainStyle(widget, 'line_color') !== undefined;
    const line = inkOf('line', { part: 'main' });
    return isChosen ? [] : [colored(line, usualTextColor(widget.type))];
  }
  const texts = (ownValue(textParts, widget.type) ?? [])
    .filter((each) => isWritten(widget, each, context))
    .flatMap((part) => statesOf(widget, part).map((state) => inkOf('text', part, state)));
  if (widget.type === 'lv_span') {
    return (widget.spanItems ?? []).flatMap(({ color }) =>
      color ? texts.map((text) => colored(text, hexColor(color))) : texts,
    );
  }
  if (widget.type === 'lv_scale') {
    const color = styleValue(widget.styleChanges, 'indicator', 'default', 'line_color');
    const ticks = inkOf('ticks', { part: 'indicator' });
    return [...texts, colored(ticks, hexColor(color) ?? usualTextColor(widget.type))];
  }
  return texts;
}

/** What a widget's own colours lie on. */
export const surfaceAround = ({ place, ground, base }: PlacedWidget): TextSurface => ({
  textColor: place.textColor,
  ground,
  isUsual: place.isUsual && !base,
});

function nameOfText({ part, name }: TextPart): string {
  if (part !== 'main') return `text of part ${part}`;
  return name ? `text of the ${name}` : 'text';
}

function isWritten(widget: WidgetNode, { part, hasText }: TextPart, { effects }: LintContext) {
  if (!hasText || hasText(widget)) return true;
  return part === 'main' && effects.textsFor(widget.id).length > 0;
}

function statesOf(widget: WidgetNode, textPart: TextPart) {
  return ['default', ...coloredStates(widget, textPart)];
}

/** The states in which a part has colours of its own. */
export function coloredStates(
  { styleChanges = [] }: WidgetNode,
  { part, on = [] }: TextPart,
): readonly string[] {
  const parts = [part, ...on.map((layer) => layer.part)];
  const isColored = (state: string) =>
    styleChanges.some(
      (change) =>
        change.state === state &&
        isRecoloring(change) &&
        parts.some((each) => each === change.part),
    );
  return ['checked', 'focused', ...dimStates].filter(isColored);
}

/** Large letters can be read sooner. */
function hasLargeLetters(
  widget: WidgetNode,
  part: StylePart,
  { languages, fontOf }: LintContext,
): boolean {
  const font = partFont(widget, part);
  return languages.every((language) => fontOf(font, language).size >= 24);
}

/** How much is seen of a text or line: nothing at 0, all at 1. */
function shareSeen({ styleChanges }: WidgetNode, { part, state }: Pick<Ink, 'part' | 'state'>) {
  const [text, whole] = ['text_opa', 'opa'].map((property) => {
    const own = (from: string, when: string) => styleValue(styleChanges, from, when, property);
    return Number(own(part, state) ?? own(part, 'default') ?? own('main', 'default') ?? 255);
  });
  return ((text ?? 0) * (whole ?? 0)) / 255 ** 2;
}

interface FaintInk extends Ink {
  readonly color: string;
  readonly ground: string;
  readonly ratio: number;
  /** The least that would have been enough. */
  readonly limit: number;
  readonly occasion?: Occasion;
}

function tooFaint(placed: PlacedWidget, ink: FaintInk, { theme }: LintContext): LintProblem {
  const { id, varName } = placed.widget;
  const { what, name, part, state, color, ground, required, ratio, limit, occasion } = ink;
  const { hint, styles } = remedyFor(placed, ink, theme);
  const isUsualState = state === 'default';
  const when = `${occasion ? ` ${occasion.when}` : ''}${isUsualState ? '' : ` while it is ${state}`}`;
  const other = `${name}${when}`;
  const args = {
    id,
    ...(part !== 'main' && { part }),
    ...(!isUsualState && { state }),
    styles,
  };
  // Rounded down: "4.5:1, below 4.5:1" would say nothing.
  const shownRatio = (Math.floor(ratio * 10) / 10).toFixed(1);
  return {
    severity: 'warning',
    message: `${varName}${when}: ${name} ${color} on ${ground} has contrast ${shownRatio}:1, below ${limit}:1.`,
    hint,
    details: {
      ratio: Math.round(ratio * 100) / 100,
      required,
      textColor: color,
      background: ground,
      // Each is a problem of its own.
      ...(other !== what && { other }),
    },
    ...(styles && !occasion && { fix: { tool: 'widget_set_style', args } }),
  };
}

interface Remedy {
  readonly hint: string;
  /** Absent: the widget's own styles can't help, or it can't be told which. */
  readonly styles?: Readonly<Record<string, StyleValue>>;
}

function remedyFor(
  { widget, place }: PlacedWidget,
  ink: FaintInk,
  theme: DesignTheme | undefined,
): Remedy {
  const { what, part, color, ground, required } = ink;
  const isBare = theme && place.isBare && ground === place.color && !fillColor(widget);
  const fill = unseenFill(widget, ink);
  if (fill && contrastRatio(color, fill) >= required) {
    const hint = `Its bg_color ${fill} is not shown without bg_opa 255.`;
    return isBare ? { hint } : { hint, styles: { bg_opa: 255 } };
  }
  if (shareSeen(widget, ink) < 1) {
    return { hint: 'It is see-through: raise its text_opa or opa.' };
  }
  if (isBare) {
    return {
      hint: `The screen is transparent, which the device shows white. Give it the background of the theme: screen_update with background "${theme.colors.background}".`,
    };
  }
  if (what === 'ticks') {
    return {
      hint: 'Set a lighter or darker line_color for its parts indicator and items, and arc_color for main.',
    };
  }
  if (widget.type === 'lv_span') return { hint: 'Give its spans a lighter or darker color.' };
  const style = `${what}_color`;
  if (!isOffered(widget.type, part, style)) {
    return {
      hint: `LVGL chooses this text color: use a lighter or darker bg_color for part ${part}.`,
    };
  }
  const { colors } = theme ?? {};
  const themeColors = colors ? [colors.text, colors.textMuted, colors.onPrimary] : [];
  const readable = [...themeColors, '#FFFFFF', '#000000'].find(
    (each) => contrastRatio(each, ground) >= required,
  );
  return {
    hint: `Use a lighter or darker ${what} color; theme tokens (theme_apply) already meet the ratio.`,
    ...(readable && { styles: { [style]: readable } }),
  };
}

/** A colour alone doesn't fill what shows all that lies under it. */
function unseenFill({ styleChanges }: WidgetNode, { part, state, ground }: FaintInk) {
  const own = (property: string) => styleValue(styleChanges, part, 'default', property);
  const fill = hexColor(own('bg_color'));
  return state === 'default' && own('bg_opa') === undefined && fill !== ground ? fill : undefined;
}

/** Whether the style can be set there. */
function isOffered(type: string, part: StylePart, style: string): boolean {
  const { p0Groups, p1Groups } = getStyleGroups(type, part);
  return [...p0Groups, ...p1Groups].some(({ properties }) =>
    properties.some(({ key }) => key === style),
  );
}
