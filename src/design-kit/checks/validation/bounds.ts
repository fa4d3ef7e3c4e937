/*
 * Walks the widget trees of all screens and reports widgets that leave their surroundings or cover
 * one another. Each list of siblings is checked against its parent, or against the display at the
 * top level, and then the children of each widget that can be seen are checked in the same way.
 * The text context is handed down and adapted at each level. Findings below a widget are
 * remembered, so that subtrees need not be checked anew on later calls.
 */
import { groupBy } from '../../../base/lists.ts';
import { rememberByRecord } from '../../../base/once-per-record.ts';
import type { Size } from '../../../model/geometry/box.ts';
import { pagedContainerTypes } from '../../../model/geometry/paged-containers.ts';
import type { Screen } from '../../../model/project/screen.ts';
import type { WidgetNode, WidgetTree } from '../../../model/widgets/widget-node.ts';
import { contextIn, type TextContext, textContext } from '../device/text-context.ts';
import { type DrawnOver, findDrawnOver } from '../layout/drawn-over.ts';
import { groupByPage, isBackdrop, shownInLayout } from '../layout/layout-widgets.ts';
import { findOutOfBounds } from '../layout/out-of-bounds.ts';
import { findOverlaps, type Overlap } from '../layout/overlaps.ts';
import type { FoundIssue, ValidationContext } from './found-issue.ts';
import { findOverLayers, isVeil } from './over-layers.ts';

type Problem = Omit<FoundIssue, 'screen'>;

/**
 * Outlives a single check. The remembered issues already contain the screen, which is why its id
 * and name belong to the values they are remembered by.
 */
const issuesBelow = rememberByRecord<WidgetNode, readonly FoundIssue[]>();

/** Widgets outside of the display or their container, and those that cover each other. */
export function checkBoundsAndOverlap(
  { project }: Pick<ValidationContext, 'project'>,
  withBounds: boolean,
  withOverlap: boolean,
): readonly FoundIssue[] {
  const { display, screens } = project;
  const context = textContext(project);
  const displaySize = { w: display.width, h: display.height };
  // A hidden widget still counts if some event switches it, as its children can then appear.
  const isSeen = ({ id, hidden }: WidgetNode) => !hidden || context.effects.isSwitched(id);
  const checkList = (
    tree: WidgetTree,
    screen: Pick<Screen, 'id' | 'name'>,
    texts: TextContext,
    parent?: WidgetNode,
  ): readonly FoundIssue[] => {
    // Widgets are compared page by page, so those on different pages are not reported as covering
    // each other. The search for layers gets the whole tree instead, including what is hidden.
    const pages = groupByPage(shownInLayout(tree));
    const onEachPage = (check: typeof checkBounds) =>
      pages.flatMap((page) => check(page, parent, displaySize, texts));
    const problems = [
      ...(withBounds ? onEachPage(checkBounds) : []),
      ...(withOverlap ? [...onEachPage(checkOverlap), ...findOverLayers(tree, texts)] : []),
    ];
    // What the result depends on besides the widget itself. Without the two switches, a call that
    // asks for bounds only could get the issues of one that asked for overlaps too.
    const madeOf = [withBounds, withOverlap, screen.id, screen.name];
    return [
      ...problems.map((problem) => ({ ...problem, screen })),
      ...tree
        .filter((widget) => widget.children.length > 0 && isSeen(widget))
        .flatMap((widget) => {
          const inner = contextIn(widget, texts);
          return issuesBelow(widget, [...madeOf, inner.madeOf], () =>
            checkList(widget.children, screen, inner, widget),
          );
        }),
    ];
  };
  // With both checks off, walking the trees could find nothing.
  if (!withBounds && !withOverlap) return [];
  return screens.flatMap(({ id, name, widgets }) => checkList(widgets, { id, name }, context));
}

function checkBounds(
  siblings: readonly WidgetNode[],
  parent: WidgetNode | undefined,
  display: Size,
  texts: TextContext,
): readonly Problem[] {
  const { w, h } = display;
  const exception = parent ? waysToScroll(parent) : '';
  // Only a widget directly on the screen becomes an error when it is completely outside; within a
  // container, the severity found by findOutOfBounds stands.
  return findOutOfBounds(siblings, parent, display, texts).map(
    ({ widget, isOutside, container, severity }) => ({
      check: 'bounds',
      severity: !parent && isOutside ? 'error' : severity,
      widget,
      message: `${widget.varName} (${widget.type}) is ${isOutside ? 'completely' : 'partly'} outside ${container ?? `the ${w}x${h} display`}: ${boxText(widget)}.`,
      hint: `Move or resize it with widget_update; x/y are pixels relative to the parent content area.${exception}`,
    }),
  );
}

/**
 * The answers begin with a space because they are appended to a finished sentence.
 */
function waysToScroll({ type }: WidgetNode): string {
  if (pagedContainerTypes.includes(type)) {
    return ' Leave it there if the page is meant to be scrolled.';
  }
  return type === 'lv_obj'
    ? ' Or show that the container scrolls: set its scrollbar_mode to "AUTO".'
    : '';
}

/**
 * A list of this length already has 1,124,250 possible pairs. Longer lists get a note that the
 * check was skipped, so that silence isn't taken for a good result.
 */
const mostSiblings = 1500;

function checkOverlap(
  siblings: readonly WidgetNode[],
  parent: WidgetNode | undefined,
  display: Size,
  texts: TextContext,
): readonly Problem[] {
  if (siblings.length > mostSiblings) {
    const under = parent ? ` under ${parent.varName}` : '';
    const message = `Overlap check skipped for ${siblings.length} siblings${under} (limit ${mostSiblings}).`;
    return [{ check: 'overlap', severity: 'info', message }];
  }
  const overlaps = findOverlaps(siblings, texts);
  // Full containment in an lv_obj suggests a missing parent link, so it gets its own advice. Below
  // a layer it is reported neither here nor as covered, since a dialog is expected to cover
  // things.
  const contained = overlaps.filter(
    (overlap) => isContained(overlap) && !isUnderLayer(overlap, siblings, texts),
  );
  // The share is that of the smaller widget's area: if 2000 of its 4000 square pixels are covered,
  // the share is 0.5 and is reported, while 1600 give 0.4 and are not.
  const covered = overlaps.filter(
    (overlap) => overlap.share >= 0.5 && !isContained(overlap) && !isOnBackdrop(overlap),
  );
  // Grouping by the smaller widget gives it one issue of each kind, however many others it
  // overlaps.
  const ofSmaller = ({ smaller }: Overlap) => smaller.id;
  return [
    ...[...groupBy(contained, ofSmaller).values()].map(([first]) => containment(first)),
    ...[...groupBy(covered, ofSmaller).values()].map(covering),
    ...findDrawnOver(siblings, parent, display, texts).map(drawnOverProblem),
  ];
}

const isContained = ({ share, larger }: Overlap) => share === 1 && larger.type === 'lv_obj';

/** Whether the larger one is a layer, such as a dialog: events show it, or it dims what is below. */
function isUnderLayer(
  { smaller, larger }: Overlap,
  siblings: readonly WidgetNode[],
  { effects }: TextContext,
): boolean {
  const isLayer = effects.isSwitched(larger.id) || isVeil(larger);
  // Later siblings are drawn above earlier ones, so a layer covers only what comes before it in
  // the list.
  return isLayer && siblings.indexOf(larger) > siblings.indexOf(smaller);
}

/**
 * Resting completely on a backdrop is normal, but sticking out of it with half of the area still
 * on it is reported.
 */
const isOnBackdrop = ({ share, larger }: Overlap) => share === 1 && isBackdrop(larger);

function containment({ smaller: widget, larger: container }: Overlap): Problem {
  return {
    check: 'overlap',
    severity: 'info',
    widget,
    message: `${widget.varName} sits inside the container ${container.varName} but is not its child, so they do not move or hide together.`,
    hint: 'Make it a child with widget_reparent (x/y become relative to the container).',
    details: { container: container.varName },
  };
}

/**
 * Names the overlap with the largest area and only counts the others: with three overlaps the
 * message ends in "and 2 other widgets" and overlapsWith is 3.
 */
function covering(overlaps: readonly [Overlap, ...Overlap[]]): Problem {
  const most = overlaps.reduce((largest, each) => (each.area > largest.area ? each : largest));
  const { smaller: widget, larger: other, share } = most;
  const percent = Math.round(share * 100);
  const further = overlaps.length - 1;
  const more = further > 0 ? `, and ${further} other widget${further > 1 ? 's' : ''}` : '';
  return {
    check: 'overlap',
    severity: 'warning',
    widget,
    message: `${widget.varName} (${widget.type}, ${boxText(widget)}) overlaps ${other.varName} (${other.type}, ${boxText(other)}) by ${percent}% of its area${more}.`,
    hint: 'Move one of them with widget_update, or ignore this if the stacking is intended.',
    details: { other: other.varName, overlapPercent: percent, overlapsWith: overlaps.length },
  };
}

function drawnOverProblem({ widget, message, hint }: DrawnOver): Problem {
  return { check: 'overlap', severity: 'warning', widget, message, hint };
}

const boxText = ({ x, y, w, h }: WidgetNode) => `x=${x}, y=${y}, w=${w}, h=${h}`;
