import { groupBy } from '../../../../base/lists.ts';
import { rememberByRecord } from '../../../../base/once-per-record.ts';
import { placeInside } from '../../../../model/geometry/box.ts';
import type { Screen } from '../../../../model/project/screen.ts';
import { mergeStyleChanges } from '../../../../model/styles/style-rules.ts';
import type { WidgetNode, WidgetTree } from '../../../../model/widgets/widget-node.ts';
import { mapWidgetTree } from '../../../../model/widgets/widget-tree.ts';
import type { Recoloring } from '../../device/event-effects.ts';
import { contextIn } from '../../device/text-context.ts';
import { isHidden, isOverlay } from '../../layout/layout-widgets.ts';
import type { LintContext } from '../lint-context.ts';
import type { LintProblem } from '../lint-finding.ts';
import { placeInWidget, placeOnScreen, placeSiblings } from '../widget-places.ts';
import { contrast } from './contrast.ts';
import type { PlacedWidget, WidgetPlace } from './rule.ts';

interface FaintWidget {
  readonly widget: WidgetNode;
  readonly problem: LintProblem;
}

// Checks follow every edit, and an edit leaves most screens as they were.
const found = rememberByRecord<Screen, readonly FaintWidget[]>();

/** Texts and lines that can hardly be seen once an event or timer has changed colours on a screen. */
export function contrastAfterEvents(screen: Screen, context: LintContext): readonly FaintWidget[] {
  const { recolorings } = context.effects;
  if (recolorings.length === 0) return [];
  return found(screen, [...context.madeOf, context.theme?.id], () => {
    const { widgets } = screen;
    const place = placeOnScreen(screen, context);
    const before = placeAll(widgets, place, context);
    const all = recolorings.flatMap((event) => {
      const tree = recolored(widgets, event);
      if (tree === widgets) return [];
      return faintAfter(event, before, placeAll(tree, place, context), context);
    });
    // Several events often give a widget the same colours.
    return [...groupBy(all, colorsInWords).values()].map(([first]) => first);
  });
}

const colorsInWords = ({ widget, problem: { details } }: FaintWidget) =>
  `${widget.id}: ${details?.textColor} on ${details?.background}`;

function recolored(tree: WidgetTree, { styles, switched }: Recoloring): WidgetTree {
  return mapWidgetTree(tree, (widget) => {
    const changes = styles.get(widget.id);
    const isHiddenByIt = switched.has(widget.id) && !isHidden(widget);
    if (!changes || isHiddenByIt) return widget;
    return { ...widget, styleChanges: mergeStyleChanges(widget.styleChanges ?? [], changes) };
  });
}

/** With those that lie over all else. */
function placeAll(
  tree: WidgetTree,
  place: WidgetPlace,
  context: LintContext,
): readonly PlacedWidget[] {
  const overlays = tree.filter(isOverlay).map((widget) => ({ widget, place }));
  return [...placeSiblings(tree, place, context), ...overlays];
}

/** What the event leaves as it was is not looked at again. */
function faintAfter(
  event: Recoloring,
  before: readonly PlacedWidget[],
  after: readonly PlacedWidget[],
  context: LintContext,
): readonly FaintWidget[] {
  const switched = before.filter(({ widget }) => event.switched.has(widget.id));
  return after.flatMap((placed, index) => {
    const was = before[index];
    const isAsBefore = was && isAlike(placed, was);
    if (!was || (isAsBefore && placed.widget.children === was.widget.children)) return [];
    // Nobody knows whether that lies there by then.
    const isGroundUnsure = switched.some(
      ({ widget }) => placeInside(was.widget, widget) === 'inside',
    );
    const sure = isGroundUnsure ? { ...placed, ground: undefined } : placed;
    const { widget } = sure;
    const problems = isAsBefore ? [] : contrast(sure, context, event.setBy);
    const inner = contextIn(widget, context);
    const inside = (each: PlacedWidget) =>
      placeAll(each.widget.children, placeInWidget(each, context), inner);
    return [
      ...problems.map((problem) => ({ widget, problem })),
      ...faintAfter(event, inside(was), inside(sure), inner),
    ];
  });
}

function isAlike(a: PlacedWidget, b: PlacedWidget): boolean {
  return (
    a.widget.styleChanges === b.widget.styleChanges &&
    a.ground === b.ground &&
    a.place.textColor === b.place.textColor
  );
}
