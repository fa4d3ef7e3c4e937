import { placeInside } from '../../../../model/geometry/box.ts';
import type { WidgetNode, WidgetTree } from '../../../../model/widgets/widget-node.ts';
import { contextIn } from '../../device/text-context.ts';
import { isOverlay } from '../../layout/layout-widgets.ts';
import type { LintContext } from '../lint-context.ts';
import type { LintProblem } from '../lint-finding.ts';
import { placeInWidget, placeSiblings } from '../widget-places.ts';
import { contrast, type Occasion } from './contrast.ts';
import type { PlacedWidget, WidgetPlace } from './rule.ts';

export interface FaintWidget {
  readonly widget: WidgetNode;
  readonly problem: LintProblem;
}

interface ColorChange {
  readonly occasion: Occasion;
  /** The widgets that are shown or hidden at the same time. */
  readonly switched?: ReadonlySet<string>;
}

/** What can hardly be seen by then. What the change leaves as it was is not looked at again. */
export function faintAfter(
  change: ColorChange,
  before: readonly PlacedWidget[],
  after: readonly PlacedWidget[],
  context: LintContext,
): readonly FaintWidget[] {
  const switched = before.filter(({ widget }) => change.switched?.has(widget.id));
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
    const problems = isAsBefore ? [] : contrast(sure, context, change.occasion);
    const inner = contextIn(widget, context);
    const inside = (each: PlacedWidget) =>
      placeAll(each.widget.children, placeInWidget(each, context), inner);
    return [
      ...problems.map((problem) => ({ widget, problem })),
      ...faintAfter(change, inside(was), inside(sure), inner),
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

/** With those that lie over all else. */
export function placeAll(
  tree: WidgetTree,
  place: WidgetPlace,
  context: LintContext,
): readonly PlacedWidget[] {
  const overlays = tree.filter(isOverlay).map((widget) => ({ widget, place }));
  return [...placeSiblings(tree, place, context), ...overlays];
}
