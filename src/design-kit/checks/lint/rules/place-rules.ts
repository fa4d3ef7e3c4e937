/*
 * Checks the distance of widgets to the display edge, their alignment to the 4px grid, the size of
 * touch targets and the room between them. The margin, grid and touch-size rules take one placed
 * widget and return undefined or a single problem, with a fix from placeFix that leaves out
 * unchanged values. The gap check takes a list of siblings and offers no fix. keysInStep works on
 * siblings too and answers in letters such as "xw"; the grid and touch-size rules read such
 * letters from the placed widget to know what to leave alone.
 */
import type { Box } from '../../../../model/geometry/box.ts';
import type { WidgetType } from '../../../../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../../../../model/widgets/widget-node.ts';
import { floorToGrid, snapToGrid } from '../../../metrics.ts';
import { pairsInReach } from '../../layout/close-pairs.ts';
import { isBackdrop } from '../../layout/layout-widgets.ts';
import type { LintContext } from '../lint-context.ts';
import type { ProblemOf } from '../lint-finding.ts';
import { equallyLong, losingEvenGaps } from './even-gaps.ts';
import { isInMiddle, placeFix } from './place-fix.ts';
import type { PlacedWidget, WidgetRule } from './rule.ts';

// Where widgets stand, and whether a finger can hit them.

/** Widgets keep off the edge of the display, or reach all across it. */
export const margin: WidgetRule = ({ widget, place, base }, context) => {
  const { width, height, metrics, limits } = context;
  if (!place.isScreen || isBackdrop(widget)) return undefined;
  const { x, y, w, h } = widget;
  const isFullBleed = w >= 0.8 * width || h >= 0.8 * height;
  // Exactly 0 is fine for a full-bleed widget, as it reaches the edge on purpose. Negative
  // distances pass in both cases.
  const isTooClose = (distance: number) =>
    distance < limits.edge && (isFullBleed ? distance > 0 : distance >= 0);
  const [left, right, top, bottom] = [x, width - (x + w), y, height - (y + h)];
  // In a bar it is as close to the edge as the bar wants it.
  const isInBar = { x: base && base.w < 0.8 * width, y: base && base.h < 0.8 * height };
  // Without a base both entries of isInBar are undefined, so all four sides are checked.
  const sidesToKeep = { ...(!isInBar.x && { left, right }), ...(!isInBar.y && { top, bottom }) };
  const offending = Object.entries(sidesToKeep).filter(([, distance]) => isTooClose(distance));
  if (offending.length === 0) return undefined;

  // Works on one axis and returns the new start and length. The three distances add up to the
  // display's size, so the same code serves x and y.
  const moved = (start: number, length: number, end: number) => {
    if (!isTooClose(start) && !isTooClose(end)) return [start, length];
    const room = start + length + end;
    const otherEnd = room - metrics.margin - length;
    // Too long to keep the margin at the far end and the limit at the near one, so it is shortened
    // to fit between two margins. With 4 + 466 + 10 = 480, otherEnd is 2 and the result is [12,
    // 456].
    if (otherEnd < limits.edge) return [metrics.margin, floorToGrid(room - 2 * metrics.margin)];
    return [isTooClose(start) ? metrics.margin : floorToGrid(otherEnd), length];
  };
  const [insideX, insideW] = isInBar.x ? [x, w] : moved(left, w, right);
  const [insideY, insideH] = isInBar.y ? [y, h] : moved(top, h, bottom);
  const sides = offending.map(([side, distance]) => `${distance}px from the ${side} edge`);
  return {
    severity: 'warning',
    message: `${widget.varName} is ${sides.join(', ')} of the ${width}x${height} display; keep at least ${limits.edge}px (${metrics.margin}px is recommended) unless it is meant to be full-bleed.`,
    hint: 'Move or resize it with widget_update, or make it span the whole width / height on purpose.',
    fix: placeFix(widget, { x: insideX, y: insideY, w: insideW, h: insideH }),
  };
};

export const grid: WidgetRule = (placed, { limits: { edge } }) => {
  const { widget, place, keysInStep = '' } = placed;
  const { x, w } = widget;
  // In the middle of a row, a control stands where it should.
  const isCentered: Partial<Record<keyof Box, boolean>> = {
    x: !place.isScreen && 2 * x + w === place.room.w,
    y: isInMiddle(placed),
  };
  const off = keysOnGrid(widget).filter(
    (key) => widget[key] % 4 !== 0 && !keysInStep.includes(key) && !isCentered[key],
  );
  if (off.length === 0) return undefined;
  return {
    severity: 'info',
    message: `${widget.varName}: ${off.map((key) => `${key}=${widget[key]}`).join(', ')} not on the 4px grid.`,
    hint: 'Round to multiples of 4 so spacing stays consistent.',
    fix: placeFix(
      widget,
      Object.fromEntries(off.map((key) => [key, snappedOffEdge(placed, key, edge)])),
    ),
  };
};

/** Rounded up, a widget may come too close to the right or lower edge of the display. */
function snappedOffEdge({ widget, place }: PlacedWidget, key: keyof Box, edge: number): number {
  const value = snapped(widget, key);
  if (!place.isScreen || key === 'w' || key === 'h') return value;
  const length = key === 'x' ? 'w' : 'h';
  // The unrounded length is used here. A label at 435 that is 37 wide would snap to 436 and end at
  // 473, past 480 - 8 = 472, so it goes down to 432.
  const isTooFar = value + widget[length] > place.room[length] - edge;
  const lower = floorToGrid(widget[key]);
  return isTooFar && lower >= edge ? lower : value;
}

/** An edge that is on the grid already stays there, often in line with a neighbour. */
function snapped(widget: WidgetNode, key: keyof Box): number {
  const start = key === 'w' ? 'x' : key === 'h' ? 'y' : undefined;
  const end = start ? widget[start] + widget[key] : 1;
  // A length is measured from the rounded start, which keeps the far edge in place: y = 150 and h
  // = 70 end at 220, y becomes 152 and h 68. The minimum of 4 keeps a small widget from vanishing.
  return start && end % 4 === 0 ? Math.max(4, end - onGrid(widget[start])) : onGrid(widget[key]);
}

/** What the grid must leave as it is: even gaps, and widgets that are as large as their neighbours. */
export function keysInStep(siblings: readonly WidgetNode[]): (widget: WidgetNode) => string {
  // The sets built here and below hold the widget objects themselves, so the returned function
  // must be asked about the same objects, not copies.
  const sized = new Set(siblings.filter(({ type }) => sizedOnGrid.includes(type)));
  const keysAlong = (start: 'x' | 'y', length: 'w' | 'h') => {
    const isOnGrid = (widget: WidgetNode) =>
      widget[start] % 4 === 0 && (widget[length] % 4 === 0 || !sized.has(widget));
    // With everything on the grid, rounding changes nothing and there is nothing to protect.
    if (siblings.every(isOnGrid)) return () => '';
    const equal = equallyLong([...sized], start);
    const fixed = (widget: WidgetNode, key: keyof Box) =>
      keysOnGrid(widget).includes(key) ? snapped(widget, key) : widget[key];
    // Tries out the rounding before it is done. Widgets that share a length with a neighbour keep
    // it in the trial, because the result below protects that length in any case.
    const losing = losingEvenGaps(siblings, start, (each) => [
      fixed(each, start),
      equal.has(each) ? each[length] : fixed(each, length),
    ]);
    return (widget: WidgetNode) => {
      // Start and length are held together, as changing either would shift a gap.
      if (losing.has(widget)) return start + length;
      return equal.has(widget) ? length : '';
    };
  };
  const [across, down] = [keysAlong('x', 'w'), keysAlong('y', 'h')];
  return (widget) => across(widget) + down(widget);
}

const keysOnGrid = ({ type }: WidgetNode): readonly (keyof Box)[] =>
  sizedOnGrid.includes(type) ? ['x', 'y', 'w', 'h'] : ['x', 'y'];

/**
 * Other types have just their position rounded, never their width or height.
 */
const sizedOnGrid: readonly string[] = [
  'lv_obj',
  'lv_btn',
  'lv_switch',
  'lv_checkbox',
  'lv_dropdown',
] satisfies WidgetType[];

/** What stands close to the edge is not moved onto it. */
function onGrid(value: number): number {
  // 1 becomes 4 instead of 0, while 0 stays 0. Adding 0 turns a negative zero into a plain one.
  return value > 0 ? Math.max(4, snapToGrid(value)) : snapToGrid(value) + 0;
}

export const touchSize: WidgetRule = (placed, { limits: { touch, edge } }) => {
  const { widget, place } = placed;
  const { varName, type, w, h } = widget;
  // Both sides must reach the minimum: 100x30 is still too small for a limit of 40.
  if ((w >= touch && h >= touch) || !isTappable(widget)) return undefined;
  const y = h < touch ? heightenedY(placed, touch, place.isScreen ? edge : 0) : widget.y;
  // x is left alone, so a wider control grows to the right.
  return {
    severity: 'warning',
    message: `${varName} (${type}) is ${w}x${h}px, below the ${touch}px minimum touch target.`,
    hint: 'Enlarge it (and move neighbours if they would collide).',
    fix: placeFix(widget, { y, w: Math.max(w, touch), h: Math.max(h, touch) }),
  };
};

/**
 * Where a control begins once it is higher. It keeps its middle, and so stays beside the label that
 * names it, unless that brings it too close to an edge.
 */
function heightenedY(placed: PlacedWidget, height: number, edge: number): number {
  const { widget, place, keysInStep = '' } = placed;
  const { y, h } = widget;
  const growth = (height - h) / 2;
  const isFixed = isInMiddle(placed) || keysInStep.includes('y');
  const start = isFixed ? y : onGrid(y);
  // Half of the growth goes above. In a row's middle it is rounded up to a whole pixel to match
  // placeOfHeight's rounding down of y; elsewhere it is rounded down to the grid, so 13 more
  // pixels raise the start by 4.
  const raised = start - (isInMiddle(placed) ? Math.ceil(growth) : floorToGrid(growth));
  if (raised < edge) return start;
  const end = place.room.h - edge;
  // A control that already ran past the end is not pulled back.
  const isTooLow = raised + height > end && y + h <= end;
  return isTooLow ? Math.max(edge, floorToGrid(end - height)) : raised;
}

/**
 * Siblings that lie too close beside or above each other. Widgets that touch are meant to be one
 * group.
 */
export function touchGaps(
  siblings: readonly WidgetNode[],
  { limits: { gap } }: LintContext,
): readonly (ProblemOf<'touch-gap'> & { readonly widget: WidgetNode })[] {
  const tappable = siblings.filter(isTappable);
  if (tappable.length < 2) return [];
  const beside = pairsInReach(
    tappable,
    ({ x }) => x,
    ({ x, w }) => [x + w, x + w + gap],
  );
  const below = pairsInReach(
    tappable,
    ({ y }) => y,
    ({ y, h }) => [y + h, y + h + gap],
  );
  // Being in reach along one axis isn't enough, so gapBetween looks at both before a pair is
  // reported.
  return [...beside, ...below].flatMap(([a, b]) => {
    const distance = gapBetween(a, b);
    if (distance === undefined || distance >= gap) return [];
    return {
      widget: a,
      severity: 'info',
      message: `${a.varName} and ${b.varName} are ${distance}px apart; keep at least ${gap}px between tappable widgets.`,
      hint: 'Move one of them with widget_update, or enlarge the gap in the layout.',
      details: { other: b.varName, gap: distance },
    };
  });
}

function gapBetween(a: WidgetNode, b: WidgetNode): number | undefined {
  if ((a.parentSlot ?? 0) !== (b.parentSlot ?? 0)) return undefined;
  // A positive number is the empty space between the two, a negative one their overlap. Starting
  // at 20 and 63 with a width of 40, across is 63 - 60 = 3.
  const across = Math.max(b.x - (a.x + a.w), a.x - (b.x + b.w));
  const down = Math.max(b.y - (a.y + a.h), a.y - (b.y + b.h));
  // They must overlap on the other axis. Diagonal neighbours, overlapping widgets and those that
  // touch at 0 give undefined.
  if (across > 0 && down < 0) return across;
  return down > 0 && across < 0 ? down : undefined;
}

function isTappable({ type, events }: WidgetNode): boolean {
  // An event is enough: a label that handles a click counts like a button.
  return tappableTypes.includes(type) || !!events?.some(({ code }) => tapEvents.includes(code));
}

const tappableTypes: readonly string[] = [
  'lv_btn',
  'lv_switch',
  'lv_checkbox',
  'lv_imgbtn',
  'lv_dropdown',
  'lv_roller',
  'lv_textarea',
] satisfies WidgetType[];

const tapEvents: readonly string[] = [
  'LV_EVENT_CLICKED',
  'LV_EVENT_SHORT_CLICKED',
  'LV_EVENT_PRESSED',
  'LV_EVENT_RELEASED',
];
