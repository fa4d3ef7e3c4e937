import { rememberByRecord } from '../../../base/once-per-record.ts';
import type { Screen } from '../../../model/project/screen.ts';
import type { WidgetNode, WidgetTree } from '../../../model/widgets/widget-node.ts';
import { hexColorPattern } from '../../applied-theme.ts';
import {
  asShown,
  isHidden,
  isOverlay,
  isShownInLayout,
  shownInLayout,
} from '../layout/layout-widgets.ts';
import { areaFor } from '../layout/children-room.ts';
import type { LintFinding, LintProblem, LintRule } from './lint-finding.ts';
import { colorBehindContent, groundsOf } from '../device/ground-of.ts';
import { fillColor, mainColor, usualTextColor } from '../device/main-style.ts';
import { contextIn } from '../device/text-context.ts';
import { placeInside } from '../layout/overlaps.ts';
import { contentsFit } from './rules/contents-room.ts';
import { contrast } from './rules/contrast.ts';
import { evenAxes, grid, margin, touchGaps, touchSize } from './rules/place-rules.ts';
import type {
  LintContext,
  PlacedText,
  PlacedWidget,
  TextRule,
  WidgetPlace,
  WidgetRule,
} from './rules/rule.ts';
import {
  deadControl,
  isIdle,
  isMarkedTab,
  textsThatOpen,
  typeScaleProblems,
  widgetCount,
} from './rules/screen-rules.ts';
import { cjkFont, glyph, textFit, textOf } from './rules/text-rules.ts';

const textRules = {
  'text-fit': textFit,
  'cjk-font': cjkFont,
  glyph,
} satisfies Partial<Record<LintRule, TextRule>>;

/** Rules that look at more than one widget. */
type WiderRule = 'touch-gap' | 'dead-control' | 'type-scale' | 'widget-count';

const widgetRules: Readonly<
  Record<Exclude<LintRule, WiderRule | keyof typeof textRules>, WidgetRule>
> = { margin, grid, 'touch-size': touchSize, contrast };

interface FoundInList {
  readonly findings: LintFinding[];
  readonly idleButtons: readonly WidgetNode[];
  readonly texts: readonly PlacedText[];
}

interface FoundInWidget {
  readonly findings: readonly LintFinding[];
  readonly text?: PlacedText;
}

// Checks follow every edit, and an edit leaves most widgets as they were.
const foundBelow = rememberByRecord<WidgetNode, FoundInList>();
const foundIn = rememberByRecord<WidgetNode, FoundInWidget>();

/** All rules look at a screen in one pass. */
export function lintScreen(
  screen: Screen,
  context: LintContext,
  rules: ReadonlySet<LintRule>,
): readonly LintFinding[] {
  const reportTo =
    (findings: LintFinding[]) =>
    (rule: LintRule, problem: LintProblem | undefined, widget?: WidgetNode) => {
      if (!problem) return;
      const about = widget && { widget: { id: widget.id, varName: widget.varName } };
      findings.push({ rule, ...problem, ...about, screen: screen.name });
    };
  const ofWidget = chosenFrom(widgetRules, rules);
  const ofText = chosenFrom(textRules, rules);

  const capitals = String([...context.accentedCapitals]);
  const madeOf = [capitals, context.theme?.id, rules, screen.name];

  const examine = (placed: PlacedWidget, context: LintContext): FoundInWidget => {
    const { widget } = placed;
    const findings: LintFinding[] = [];
    const report = reportTo(findings);
    for (const [rule, check] of ofWidget) report(rule, check(placed, context), widget);
    if (rules.has('text-fit')) report('text-fit', contentsFit(placed, context), widget);
    const text = textOf(placed, context);
    if (text) for (const [rule, check] of ofText) report(rule, check(text, context), widget);
    return { findings, text };
  };

  const walk = (tree: WidgetTree, place: WidgetPlace, context: LintContext): FoundInList => {
    const findings: LintFinding[] = [];
    const idleButtons: WidgetNode[] = [];
    const texts: PlacedText[] = [];
    const report = reportTo(findings);
    const grounds = groundsOf(tree, place.color);
    const siblings = shownInLayout(tree);
    const evenAlong = rules.has('grid') ? evenAxes(siblings) : () => '';
    const all = tree.map((widget, index) => ({
      widget,
      place,
      ...grounds[index],
      evenAlong: evenAlong(widget),
    }));
    const shown = all.filter(({ widget }) => isShownInLayout(widget));
    const here = [...madeOf, ...context.madeOf, ...partsOf(place)];
    for (const placed of [...shown, ...layersShownLater(all, context)]) {
      const { widget } = placed;
      if (isIdle(widget) && !isMarkedTab(widget, siblings)) idleButtons.push(widget);
      const own = foundIn(widget, [...here, placed.ground, placed.base, placed.evenAlong], () =>
        examine(placed, context),
      );
      findings.push(...own.findings);
      if (own.text) texts.push(own.text);
      if (widget.children.length === 0) continue;
      const inside = placeIn(placed, context);
      const inner = contextIn(widget, context);
      const below = foundBelow(widget, [...madeOf, ...inner.madeOf, ...partsOf(inside)], () =>
        walk(widget.children, inside, inner),
      );
      findings.push(...below.findings);
      idleButtons.push(...below.idleButtons);
      texts.push(...below.texts);
    }
    for (const widget of rules.has('text-fit') ? tree.filter(isOverlay) : []) {
      report('text-fit', contentsFit({ widget, place }, context), widget);
    }
    if (rules.has('touch-gap')) {
      for (const { widget, ...problem } of touchGaps(siblings, context)) {
        report('touch-gap', problem, widget);
      }
    }
    return { findings, idleButtons, texts };
  };
  const { findings, idleButtons, texts } = walk(screen.widgets, placeOn(screen, context), context);
  const report = reportTo(findings);

  if (rules.has('dead-control') && idleButtons.length > 0) {
    const leadHere = textsThatOpen(screen, context.screens);
    const dead = idleButtons.filter(({ properties }) => !leadHere.has(properties.text));
    report('dead-control', deadControl(dead), dead[0]);
  }
  if (rules.has('type-scale')) {
    for (const problem of typeScaleProblems(texts)) report('type-scale', problem);
  }
  if (rules.has('widget-count')) report('widget-count', widgetCount(screen));
  return findings;
}

function chosenFrom<Rule extends LintRule, Check>(
  table: Readonly<Record<Rule, Check>>,
  rules: ReadonlySet<LintRule>,
): readonly (readonly [Rule, Check])[] {
  const all = Object.entries(table) as [Rule, Check][];
  return all.filter(([rule]) => rules.has(rule));
}

const partsOf = ({ room, ...others }: WidgetPlace): readonly unknown[] => [
  room.w,
  room.h,
  ...Object.values(others),
];

function placeOn(
  { background = '', backgroundOpacity }: Screen,
  { width: w, height: h, theme }: LintContext,
): WidgetPlace {
  const isBare = backgroundOpacity === 0;
  const color = !isBare && hexColorPattern.test(background) ? background : '#FFFFFF';
  return {
    isScreen: true,
    room: { w, h },
    // Only a theme tells that nothing else was meant to lie behind a transparent screen.
    color: isBare && !theme ? undefined : color,
    isBare,
    textColor: usualTextColor('lv_obj'),
  };
}

/**
 * The hidden widgets that events show, as if they were shown: each by itself, as its siblings may be
 * pages that are hidden by then.
 */
function layersShownLater(
  siblings: readonly PlacedWidget[],
  { effects: { isSwitched } }: LintContext,
): readonly PlacedWidget[] {
  return siblings.flatMap((hidden, at) => {
    if (!isHidden(hidden.widget) || !isSwitched(hidden.widget.id)) return [];
    const widget = asShown(hidden.widget);
    if (!isShownInLayout(widget)) return [];
    const isGroundUnsure = siblings
      .slice(0, at)
      .some((below) => isSwitched(below.widget.id) && isInside(widget, below.widget));
    return { ...hidden, widget, ...(isGroundUnsure && { ground: undefined }) };
  });
}

const isInside = (widget: WidgetNode, other: WidgetNode) => placeInside(widget, other) === 'inside';

function placeIn({ widget, place, ground }: PlacedWidget, context: LintContext): WidgetPlace {
  return {
    isScreen: false,
    room: areaFor(widget, context).content,
    color: colorBehindContent(widget, ground),
    isBare: place.isBare && !fillColor(widget),
    textColor: mainColor(widget, 'text_color') ?? usualTextColor(widget.type),
  };
}
