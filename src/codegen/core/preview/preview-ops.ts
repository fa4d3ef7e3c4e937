import type { PreviewRect, PreviewStyle } from '../../../bridge/preview-operations.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { liveStyleValue } from '../../../model/styles/live-styles.ts';
import type { StyleChange } from '../../../model/styles/style-change.ts';
import { usesJoinedLetters } from '../../../model/texts/joined-letters.ts';
import { lvglText, usesRightToLeft } from '../../../model/texts/right-to-left.ts';
import type { PropValue, WidgetNode, WidgetTree } from '../../../model/widgets/widget-node.ts';

/** What brings a running preview from one design to the next, in the order of the lists. */
export interface PreviewOps {
  readonly deletes: readonly string[];
  readonly creates: readonly PreviewWidget[];
  readonly geometry: readonly PreviewRect[];
  readonly styles: readonly PreviewStyle[];
  readonly props: readonly PreviewProp[];
}

export interface PreviewWidget {
  readonly widgetId: string;
  readonly type: string;
  /** Absent on the top level of a screen. */
  readonly parentId?: string;
}

export interface PreviewProp {
  readonly widgetId: string;
  readonly property: string;
  readonly value: string;
}

/** Nothing when only a build shows the difference. */
export type DiffRuntimeApplicable = (
  previous: ProjectDocument,
  next: ProjectDocument,
) => PreviewOps | undefined;

export function isEmptyOps(ops: PreviewOps): boolean {
  return Object.values(ops).every((list: readonly unknown[]) => list.length === 0);
}

/** For an LVGL whose preview can set these style properties. */
export function diffWithLiveStyles(liveProps: ReadonlySet<string>): DiffRuntimeApplicable {
  const styleOp = (widgetId: string, change: StyleChange): PreviewStyle | undefined => {
    const { property, part = 'main', state = 'default' } = change;
    const value = liveProps.has(property) ? liveStyleValue(change) : undefined;
    return value && { widgetId, property, part, state, ...value };
  };

  return (previous, next) => {
    if (shapeOfProject(previous) !== shapeOfProject(next)) return undefined;
    const [before, after] = [indexWidgets(previous), indexWidgets(next)];
    const shapeOf = (place: WidgetPlace) => shapeOfWidget(place, styleOp);
    for (const [id, place] of before) {
      const now = after.get(id);
      if (!now) continue;
      if (shapeOf(place) !== shapeOf(now) || losesProp(place.widget, now.widget)) return undefined;
    }
    const byDepth = (a: WidgetPlace, b: WidgetPlace) => a.depth - b.depth;
    const places = [...after.values()];
    const deleted = [...before.values()].filter(({ widget }) => !after.has(widget.id));
    const created = places.filter(({ widget }) => !before.has(widget.id)).toSorted(byDepth);
    const present = [...created, ...places.filter(({ widget }) => before.has(widget.id))];
    const changes = present.map(({ widget }) => [widget, before.get(widget.id)?.widget] as const);
    return {
      deletes: deleted.toSorted((a, b) => byDepth(b, a)).map(({ widget }) => widget.id),
      creates: created.map(({ widget: { id: widgetId, type }, parentId }) => ({
        widgetId,
        type,
        ...(parentId !== undefined && { parentId }),
      })),
      geometry: changes.flatMap(([widget, old]) => diffGeometry(widget, old)),
      styles: changes.flatMap(([{ id, styleChanges }, old]) =>
        diffStyles((change) => styleOp(id, change), old?.styleChanges, styleChanges),
      ),
      props: changes.flatMap(([widget, old]) => diffProps(widget, old)),
    };
  };
}

/** All that stands outside of the widgets, and what LVGL is built for. */
function shapeOfProject(project: ProjectDocument): string {
  return JSON.stringify({
    ...project,
    letters: [usesRightToLeft(project), usesJoinedLetters(project)],
    projectInfo: { ...project.projectInfo, createdAt: undefined, modifiedAt: undefined },
    screens: project.screens.map((screen) => ({ ...screen, widgets: [] })),
  });
}

interface WidgetPlace {
  readonly widget: WidgetNode;
  readonly screenId: string;
  readonly parentId?: string;
  /** Among its siblings. */
  readonly index: number;
  readonly depth: number;
}

/** Parents before their children. */
function indexWidgets({ screens }: ProjectDocument): ReadonlyMap<string, WidgetPlace> {
  const places = new Map<string, WidgetPlace>();
  const add = (tree: WidgetTree, screenId: string, depth: number, parentId?: string) => {
    tree.forEach((widget, index) => {
      places.set(widget.id, { widget, screenId, parentId, index, depth });
      add(widget.children, screenId, depth + 1, widget.id);
    });
  };
  for (const { id, widgets } of screens) add(widgets, id, 0);
  return places;
}

type StyleOp = (widgetId: string, change: StyleChange) => PreviewStyle | undefined;

/** All that a running preview can't change. */
function shapeOfWidget(place: WidgetPlace, styleOp: StyleOp): string {
  const { widget, parentId, index, screenId } = place;
  const { styleChanges = [], properties } = widget;
  const box = { x: 0, y: 0, w: 0, h: 0 };
  return JSON.stringify([
    { ...widget, ...box, children: [], styleChanges: [], properties: {} },
    parentId,
    index,
    screenId,
    styleChanges.filter((change) => !styleOp(widget.id, change)),
    Object.entries(properties).filter(([key]) => !isRuntimeProp(widget, key)),
  ]);
}

const runtimeProps: readonly string[] = ['text', 'value', 'checked', 'options', 'placeholder'];

/** A text that is translated comes from the generated code. */
function isRuntimeProp({ textKeys, listTextKeys }: WidgetNode, key: string): boolean {
  return runtimeProps.includes(key) && !textKeys?.[key] && !listTextKeys?.[key];
}

/** What a widget shows without a value, only the generated code knows. */
function losesProp(widget: WidgetNode, now: WidgetNode): boolean {
  return Object.entries(widget.properties).some(
    ([key, value]) =>
      value !== undefined && isRuntimeProp(widget, key) && now.properties[key] === undefined,
  );
}

function diffGeometry(widget: WidgetNode, old?: WidgetNode): PreviewRect[] {
  const { id: widgetId, x, y, w, h } = widget;
  const isSame = old && x === old.x && y === old.y && w === old.w && h === old.h;
  return isSame ? [] : [{ widgetId, x, y, w, h }];
}

function diffStyles(
  styleOp: (change: StyleChange) => PreviewStyle | undefined,
  previous: readonly StyleChange[] = [],
  next: readonly StyleChange[] = [],
): PreviewStyle[] {
  const opsOf = (changes: readonly StyleChange[]) =>
    new Map<string, PreviewStyle>(
      changes.flatMap((change) => {
        const op = styleOp(change);
        return op ? [[`${op.property}|${op.part}|${op.state}`, op]] : [];
      }),
    );
  const [before, after] = [opsOf(previous), opsOf(next)];
  const isNew = ([key, op]: readonly [string, PreviewStyle]) =>
    JSON.stringify(op) !== JSON.stringify(before.get(key));
  const removed = [...before].filter(([key]) => !after.has(key));
  return [
    ...[...after].filter(isNew).map(([, op]) => op),
    ...removed.map(([, { widgetId, property, part, state }]) => ({
      widgetId,
      property,
      part,
      state,
      remove: true as const,
    })),
  ];
}

function diffProps(widget: WidgetNode, old?: WidgetNode): PreviewProp[] {
  const isChanged = ([key, value]: [string, PropValue | undefined]) =>
    value !== undefined && isRuntimeProp(widget, key) && value !== old?.properties[key];
  return Object.entries(widget.properties)
    .filter(isChanged)
    .map(([property, value]) => ({
      widgetId: widget.id,
      property,
      value: lvglText(String(value)),
    }));
}
