import type { Size } from '../../../model/geometry/box.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { TextContext } from '../device/text-context.ts';
import { type Pair, pairsInReach } from './close-pairs.ts';
import { type DrawnOver, findDrawnOver } from './drawn-over.ts';
import { contextBelow, type PlacedEntry } from './flat-widgets.ts';
import { groupByPage, isBackdrop, shownInLayout } from './layout-widgets.ts';
import { findOutOfBounds, type OutOfBounds } from './out-of-bounds.ts';
import { findOverlaps, type Overlap } from './overlaps.ts';

/** What a careful look at the screen would show. */
export interface LayoutFinding {
  readonly kind: string;
  readonly severity: 'warning' | 'info';
  readonly message: string;
  readonly hint?: string;
  /** The variable names of the widgets. */
  readonly widgets?: readonly string[];
}

export function layoutFindings(
  entries: readonly PlacedEntry[],
  display: Size,
  context: TextContext,
): readonly LayoutFinding[] {
  const shown = entries.filter(
    ({ widget, visible, exempt }) => visible && !exempt && widget.w > 0 && widget.h > 0,
  );
  const topLevel = shown.filter(({ parent }) => !parent).map(({ widget }) => widget);
  const parents = new Set(shown.flatMap(({ parent }) => parent ?? []));
  const groups = [
    ...groupByPage(topLevel).map((group) => ({ group, parent: undefined, texts: context })),
    ...[...parents].flatMap((entry) => {
      const { widget: parent } = entry;
      const texts = contextBelow(entry, context);
      return groupByPage(shownInLayout(parent.children)).map((group) => ({ group, parent, texts }));
    }),
  ];
  return limitEachKind([
    ...groups.flatMap(({ group, parent }) =>
      findOutOfBounds(group, parent, display, context).map((found) => outOfBounds(found, display)),
    ),
    ...groups.flatMap(({ group, parent, texts }) => [
      ...findOverlaps(group, texts).flatMap(overlap),
      ...findDrawnOver(group, parent, display, texts).map(drawnOver),
      ...nearAlignments(group),
    ]),
    ...emptySpace(topLevel, display),
  ]);
}

function outOfBounds(
  { widget, isOutside, container, severity }: OutOfBounds,
  display: Size,
): LayoutFinding {
  const { varName, x, y, w, h } = widget;
  const place = isOutside ? 'is completely outside' : 'sticks out of';
  const room = container ?? `the ${display.w}x${display.h} screen`;
  return {
    kind: 'out-of-bounds',
    severity,
    message: `${varName} (x=${x}, y=${y}, ${w}x${h}) ${place} ${room}.`,
    hint: 'Move or resize it with widget_update.',
    widgets: [varName],
  };
}

function overlap({ smaller, larger, share }: Overlap) {
  const isOnTop = share === 1 && (larger.type === 'lv_obj' || isBackdrop(larger));
  if (isOnTop || share < 0.15) return [];
  return [
    {
      kind: 'overlap',
      severity: 'warning',
      message: `${smaller.varName} and ${larger.varName} overlap by ${Math.round(share * 100)}% of the smaller one.`,
      hint: 'Move one of them with widget_update, or ignore this if the stacking is intended.',
      widgets: [smaller.varName, larger.varName],
    } as const,
  ];
}

function drawnOver({ widget, covered, message, hint }: DrawnOver): LayoutFinding {
  const widgets = [widget, ...covered].map(({ varName }) => varName);
  return { kind: 'overlap', severity: 'warning', message, hint, widgets };
}

/** Edges that differ by so little look like a mistake. */
const largestSlip = 3;

function nearAlignments(siblings: readonly WidgetNode[]): readonly LayoutFinding[] {
  const stacked = pairsInReach(
    siblings,
    ({ x }) => x,
    ({ x }) => [x + 1, x + 1 + largestSlip],
  ).filter(isStackedAskew);
  const inRow = pairsInReach(
    siblings,
    ({ y }) => y,
    ({ y }) => [y + 1, y + 1 + largestSlip],
  ).filter((pair) => !isStackedAskew(pair) && isInRowAskew(pair));
  return [
    ...stacked.map(([a, b]) => ({
      kind: 'near-alignment',
      severity: 'info' as const,
      message: `${a.varName} and ${b.varName} are stacked but their left edges differ by ${Math.abs(a.x - b.x)}px (x=${a.x} vs ${b.x}).`,
      hint: 'Give them the same x.',
      widgets: [a.varName, b.varName],
    })),
    ...inRow.map(([a, b]) => ({
      kind: 'near-alignment',
      severity: 'info' as const,
      message: `${a.varName} and ${b.varName} sit side by side but their top edges differ by ${Math.abs(a.y - b.y)}px (y=${a.y} vs ${b.y}).`,
      hint: 'Give them the same y, or centre both on the same line.',
      widgets: [a.varName, b.varName],
    })),
  ];
}

const isStackedAskew = ([a, b]: Pair<WidgetNode>) =>
  isSlip(a.x, a.w, b.x, b.w) && (a.y + a.h <= b.y || b.y + b.h <= a.y);
const isInRowAskew = ([a, b]: Pair<WidgetNode>) =>
  isSlip(a.y, a.h, b.y, b.h) && (a.x + a.w <= b.x || b.x + b.w <= a.x);

/** Not for widgets of different sizes whose middles are on one line. */
function isSlip(a: number, aSize: number, b: number, bSize: number): boolean {
  return a !== b && Math.abs(a - b) <= largestSlip && 2 * a + aSize !== 2 * b + bSize;
}

function emptySpace(
  topLevel: readonly WidgetNode[],
  { w: width, h: height }: Size,
): readonly LayoutFinding[] {
  if (topLevel.length === 0) return [];
  const lowest = Math.max(...topLevel.map(({ y, h }) => y + h));
  const rightmost = Math.max(...topLevel.map(({ x, w }) => x + w));
  const findings: LayoutFinding[] = [];
  const room = (free: number, all: number) => `${free}px (${Math.round((free / all) * 100)}%)`;
  if (height - lowest > height / 4) {
    findings.push({
      kind: 'empty-space',
      severity: 'info',
      message: `The bottom ${room(height - lowest, height)} of the screen is empty; the lowest widget ends at y=${lowest}.`,
      hint: 'Fine for a short screen; otherwise add content, enlarge the layout or centre it vertically.',
    });
  }
  if (width - rightmost > width / 4) {
    findings.push({
      kind: 'empty-space',
      severity: 'info',
      message: `The right ${room(width - rightmost, width)} of the screen is empty; the rightmost widget ends at x=${rightmost}.`,
      hint: 'Fine for a narrow layout; otherwise widen the content or centre it horizontally.',
    });
  }
  return findings;
}

const maxOfEachKind = 10;

function limitEachKind(findings: readonly LayoutFinding[]): readonly LayoutFinding[] {
  const counts = new Map<string, number>();
  return findings.flatMap((finding) => {
    const count = (counts.get(finding.kind) ?? 0) + 1;
    counts.set(finding.kind, count);
    if (count <= maxOfEachKind) return finding;
    if (count > maxOfEachKind + 1) return [];
    const message = `More ${finding.kind} findings were left out; fix the ones above first.`;
    return { kind: finding.kind, severity: 'info', message };
  });
}
