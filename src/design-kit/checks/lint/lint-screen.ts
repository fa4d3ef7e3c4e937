import { rememberByRecord } from '../../../base/once-per-record.ts';
import { type ComponentDef, findComponentById } from '../../../model/components/component-def.ts';
import {
  createInstanceWidget,
  isComponentInstance,
} from '../../../model/components/component-instances.ts';
import { instanceContents } from '../../../model/components/instance-root.ts';
import type { Screen } from '../../../model/project/screen.ts';
import type { WidgetNode, WidgetTree } from '../../../model/widgets/widget-node.ts';
import { contextIn } from '../device/text-context.ts';
import { isOverlay, shownInLayout } from '../layout/layout-widgets.ts';
import { inComponent, inInstance } from './component-findings.ts';
import type { LintContext } from './lint-context.ts';
import type { LintFinding, LintRule, ProblemOf } from './lint-finding.ts';
import { contentsFit } from './rules/contents-room.ts';
import { contrast } from './rules/contrast.ts';
import { contrastAfterEvents } from './rules/contrast-after-events.ts';
import { contrastInStates } from './rules/contrast-in-states.ts';
import { grid, keysInStep, margin, touchGaps, touchSize } from './rules/place-rules.ts';
import type { PlacedText, PlacedWidget, TextRule, WidgetPlace, WidgetRule } from './rules/rule.ts';
import {
  deadControl,
  isIdle,
  isMarkedTab,
  typeScaleProblems,
  widgetCount,
} from './rules/screen-rules.ts';
import { cjkFont, glyph, textFit, textOf } from './rules/text-rules.ts';
import { placeInWidget, placeOnScreen, placeSiblings } from './widget-places.ts';

const textRules = {
  'text-fit': textFit,
  'cjk-font': cjkFont,
  glyph,
} satisfies { readonly [Rule in LintRule]?: TextRule<Rule> };

/** Where a rule looks at several widgets, a problem may name the one that it is about. */
type FoundProblem<Rule extends LintRule> = ProblemOf<Rule> & { readonly widget?: WidgetNode };
type FoundProblems<Rule extends LintRule> =
  FoundProblem<Rule> | readonly FoundProblem<Rule>[] | undefined;

type SiblingCheck<Rule extends LintRule = LintRule> = (
  siblings: readonly WidgetNode[],
  context: LintContext,
) => FoundProblems<Rule>;

const siblingRules = {
  'touch-gap': touchGaps,
} satisfies { readonly [Rule in LintRule]?: SiblingCheck<Rule> };

/** A screen with what was found on the way through its widgets. */
interface SeenScreen extends Pick<FoundInList, 'idleButtons' | 'texts'> {
  readonly screen: Screen;
  readonly screens: readonly Screen[];
}

type ScreenCheck<Rule extends LintRule = LintRule> = (seen: SeenScreen) => FoundProblems<Rule>;

const screenRules = {
  'dead-control': ({ screen, screens, idleButtons }) => deadControl(idleButtons, screen, screens),
  'type-scale': ({ texts }) => typeScaleProblems(texts),
  'widget-count': ({ screen }) => widgetCount(screen),
} satisfies { readonly [Rule in LintRule]?: ScreenCheck<Rule> };

type WidgetCheck<Rule extends LintRule = LintRule> = (
  ...args: Parameters<WidgetRule>
) => FoundProblems<Rule>;

type RuleElsewhere = keyof typeof textRules | keyof typeof siblingRules | keyof typeof screenRules;

/** Every rule that stands in no other table, so that none is left out. */
const widgetRules: {
  readonly [Rule in Exclude<LintRule, RuleElsewhere> | 'text-fit']: WidgetCheck<Rule>;
} = { margin, grid, 'touch-size': touchSize, contrast, 'text-fit': contentsFit };

/** What is looked for on a screen, all in one pass. */
interface Pass {
  readonly screenName: string;
  readonly rules: ReadonlySet<LintRule>;
  readonly ofWidget: readonly (readonly [LintRule, WidgetCheck])[];
  readonly ofText: readonly (readonly [LintRule, TextRule])[];
  readonly ofSiblings: readonly (readonly [LintRule, SiblingCheck])[];
  /** What the findings depend on, besides the widgets, their places and texts. */
  readonly madeOf: readonly unknown[];
}

export function lintScreen(
  screen: Screen,
  screens: readonly Screen[],
  context: LintContext,
  rules: ReadonlySet<LintRule>,
): readonly LintFinding[] {
  const { name: screenName, widgets } = screen;
  const pass = newPass(screenName, context, rules);
  const found = lintSiblings(widgets, placeOnScreen(screen, context), context, pass);
  const findings = [...found.findings];
  const report = reportTo(findings, screenName);

  if (rules.has('contrast')) {
    for (const { widget, problem } of contrastAfterEvents(screen, context)) {
      report('contrast', problem, widget);
    }
  }
  const seen = { screen, screens, ...found };
  for (const [rule, check] of chosenFrom(screenRules, rules)) report(rule, check(seen));
  return findings;
}

/** A component by itself. What will lie behind it can't be told. */
export function lintComponent(
  component: ComponentDef,
  context: LintContext,
  rules: ReadonlySet<LintRule>,
): readonly LintFinding[] {
  const { id, name, w, h } = component;
  const widget = createInstanceWidget(component, { id, varName: name, x: 0, y: 0 });
  const place = { isScreen: false, room: { w, h }, isBare: false };
  return lintInstance({ widget, place }, context, newPass(name, context, rules));
}

const newPass = (
  screenName: string,
  { theme }: LintContext,
  rules: ReadonlySet<LintRule>,
): Pass => ({
  screenName,
  rules,
  ofWidget: chosenFrom(widgetRules, rules),
  ofText: chosenFrom(textRules, rules),
  ofSiblings: chosenFrom(siblingRules, rules),
  madeOf: [theme?.id, [...rules].join(), screenName],
});

function chosenFrom<Rule extends LintRule, Check>(
  table: Readonly<Record<Rule, Check>>,
  rules: ReadonlySet<LintRule>,
): readonly (readonly [Rule, Check])[] {
  const all = Object.entries(table) as [Rule, Check][];
  return all.filter(([rule]) => rules.has(rule));
}

const reportTo =
  (findings: LintFinding[], screen: string) =>
  <Rule extends LintRule>(rule: Rule, problems: FoundProblems<Rule>, checked?: WidgetNode) => {
    if (!problems) return;
    for (const { widget = checked, ...problem } of [problems].flat()) {
      const about = widget && { widget: { id: widget.id, varName: widget.varName } };
      findings.push({ rule, ...problem, ...about, screen });
    }
  };

interface FoundInList {
  readonly findings: readonly LintFinding[];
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

/** With all that lies in them. */
function lintSiblings(
  tree: WidgetTree,
  place: WidgetPlace,
  context: LintContext,
  pass: Pass,
): FoundInList {
  const { rules, madeOf } = pass;
  const findings: LintFinding[] = [];
  const idleButtons: WidgetNode[] = [];
  const texts: PlacedText[] = [];
  const report = reportTo(findings, pass.screenName);
  const siblings = shownInLayout(tree);
  const inStep = rules.has('grid') ? keysInStep(siblings) : () => '';
  const here = [...madeOf, ...context.madeOf, ...partsOf(place)];
  for (const sibling of placeSiblings(tree, place, context)) {
    const { widget, ground, base } = sibling;
    const kept = inStep(widget);
    const placed = kept ? { ...sibling, keysInStep: kept } : sibling;
    if (isIdle(widget) && !isMarkedTab(widget, siblings)) idleButtons.push(widget);
    const own = foundIn(widget, [here, ground, base, kept], () =>
      lintWidget(placed, context, pass),
    );
    findings.push(...own.findings);
    if (own.text) texts.push(own.text);
    if (isComponentInstance(widget)) findings.push(...lintInstance(placed, context, pass));
    if (widget.children.length === 0) continue;
    const below = lintBelow(placed, context, pass);
    findings.push(...below.findings);
    idleButtons.push(...below.idleButtons);
    texts.push(...below.texts);
  }
  for (const widget of tree.filter(isOverlay)) {
    if (rules.has('text-fit')) report('text-fit', contentsFit({ widget, place }, context), widget);
    if (rules.has('contrast')) report('contrast', contrast({ widget, place }, context), widget);
  }
  for (const [rule, check] of pass.ofSiblings) report(rule, check(siblings, context));
  return { findings, idleButtons, texts };
}

function lintBelow(placed: PlacedWidget, context: LintContext, pass: Pass): FoundInList {
  const { widget } = placed;
  const inside = placeInWidget(placed, context);
  const inner = contextIn(widget, context);
  const madeOf = [pass.madeOf, inner.madeOf, partsOf(inside), partsOf(placed.place), placed.ground];
  return foundBelow(widget, madeOf, () => {
    const found = lintSiblings(widget.children, inside, inner, pass);
    const faint = pass.rules.has('contrast') ? contrastInStates(placed, context) : [];
    if (faint.length === 0) return found;
    const findings = [...found.findings];
    const report = reportTo(findings, pass.screenName);
    for (const { widget: child, problem } of faint) report('contrast', problem, child);
    return { ...found, findings };
  });
}

const foundInInstance = rememberByRecord<WidgetNode, readonly LintFinding[]>();

/** What is wrong inside of an instance, be it for its component or for its own values. */
function lintInstance(
  placed: PlacedWidget,
  context: LintContext,
  pass: Pass,
): readonly LintFinding[] {
  const { widget: instance, place, ground } = placed;
  const component = findComponentById(context.components, instance.componentId);
  if (!component) return [];
  return foundInInstance(instance, [pass.madeOf, context.madeOf, partsOf(place), ground], () => {
    // No deeper: a damaged project may hold a component that contains itself.
    const inside = { ...context, components: undefined };
    const findIn = (shown: WidgetNode) =>
      lintBelow({ ...placed, widget: instanceContents(shown, component) }, inside, pass).findings;
    const found = findIn(instance);
    const usual = instance.componentOverrides
      ? findIn({ ...instance, componentOverrides: undefined })
      : found;
    const ofComponent = new Set(usual.map(({ message }) => message));
    return found.map((finding) =>
      ofComponent.has(finding.message)
        ? inComponent(finding, component)
        : inInstance(finding, component, instance),
    );
  });
}

const partsOf = ({ room, ...others }: WidgetPlace): readonly unknown[] => [
  room.w,
  room.h,
  ...Object.values(others),
];

function lintWidget(
  placed: PlacedWidget,
  context: LintContext,
  { screenName, ofWidget, ofText }: Pass,
): FoundInWidget {
  const findings: LintFinding[] = [];
  const report = reportTo(findings, screenName);
  for (const [rule, check] of ofWidget) report(rule, check(placed, context), placed.widget);
  const text = textOf(placed, context);
  if (text) for (const [rule, check] of ofText) report(rule, check(text, context), placed.widget);
  return { findings, text };
}
