/*
 * Searches a design and the user's C files for what the project's LVGL version can't do, and sums
 * it up by kind. The version is first turned into one set of limits, which is handed down through
 * generators for screens, components, widgets, events, timers and code. They yield single gaps
 * with a location, and the report merges these into one issue per kind. Nothing in the project is
 * changed.
 */
import type { GeneratedFile } from '../../../bridge/codegen-operations.ts';
import type { DesignDocument } from '../../../model/components/component-documents.ts';
import type { EventAction } from '../../../model/events/event-action.ts';
import type { EventBinding } from '../../../model/events/event-binding.ts';
import { profileCapabilities, profileEventTypes } from '../../../model/lvgl/profiles.ts';
import { resolveLvglVersion } from '../../../model/lvgl/versions.ts';
import { dispatchEventCode } from '../../../model/object-ids/event-codes.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { StyleChange } from '../../../model/styles/style-change.ts';
import type { TimerDef } from '../../../model/timers/timer-def.ts';
import { chartAxesOf, defaultChartAxes, newChartAxes } from '../../../model/widgets/chart-axes.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { ChartAxis } from '../../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import { missingStyle } from '../../core/styles/format-style-value.ts';

export type CompatIssueType =
  | 'unsupportedWidget'
  | 'unsupportedEvent'
  | 'droppedStyle'
  | 'chartTickZoom'
  | 'canvasPolygon'
  | 'pinyinNineKeys'
  | 'eventSend';

/** One kind of thing that the design has and the project's LVGL lacks. */
export interface CompatIssue {
  /**
   * A report has at most one issue of each type.
   */
  readonly type: CompatIssueType;
  /**
   * Names joined by commas; empty for the types whose gaps name no item, such as eventSend.
   */
  readonly items: string;
  /** The first few of them. */
  readonly locations: string;
  /** How many locations there are in all. */
  readonly count: number;
}

/** Why some of the design produced no code, and which of the user's own code LVGL can't run. */
export function buildCompatReport(
  project: ProjectDocument,
  customFiles: readonly GeneratedFile[] = [],
): readonly CompatIssue[] {
  // The sets drop repeats, so a widget with two dropped styles is one location with two items.
  // Maps and sets keep the order of insertion, which makes the order of the report that of the
  // search.
  const found = new Map<CompatIssueType, { items: Set<string>; locations: Set<string> }>();
  for (const { type, item, location } of findGaps(project, customFiles)) {
    const { items, locations } = found.get(type) ?? { items: new Set(), locations: new Set() };
    if (item) items.add(item);
    locations.add(location);
    found.set(type, { items, locations });
  }
  // Seven locations give five names and a count of 7, because the count is taken before the cut.
  return [...found].map(([type, { items, locations }]) => ({
    type,
    items: [...items].join(', '),
    locations: [...locations].slice(0, 5).join(', '),
    count: locations.size,
  }));
}

/**
 * One finding, before those of the same type are merged.
 */
interface Gap {
  readonly type: CompatIssueType;
  readonly item?: string;
  readonly location: string;
}

/**
 * The order here decides which locations are among the five that are shown: screens come first,
 * then components, the project's timers and the custom files.
 */
function* findGaps(
  { screens, components = [], timers, lvglVersion }: ProjectDocument,
  customFiles: readonly GeneratedFile[],
): Generator<Gap> {
  const lvgl = lvglLimits(lvglVersion);
  for (const screen of screens) {
    const { name, backgroundGradDither: dither, events } = screen;
    // The dither is a field of the screen and not one of its style changes, so it is put into the
    // form of a style to be checked like the others.
    if (dither && dither !== 'NONE') {
      yield* styleGaps([{ property: 'bg_dither_mode', value: dither }], name, lvgl);
    }
    yield* eventGaps(events, name, lvgl);
    yield* timerGaps(screen.timers, lvgl);
    yield* widgetGaps(screen, lvgl);
  }
  for (const component of components) yield* widgetGaps(component, lvgl);
  yield* timerGaps(timers, lvgl);
  for (const { relativePath, content } of customFiles) yield* codeGaps(content, relativePath, lvgl);
}

type LvglLimits = ReturnType<typeof lvglLimits>;

/**
 * Event codes are stored as dispatchEventCode gives them, so a code must go through the same
 * function before it is looked up.
 */
function lvglLimits(versionId: string | undefined) {
  return {
    ...profileCapabilities(versionId),
    sentEventCodes: new Set(
      profileEventTypes(versionId).map(({ code }) => dispatchEventCode(code)),
    ),
    version: resolveLvglVersion(versionId),
  };
}

function* widgetGaps(
  { name, widgets }: Pick<DesignDocument, 'name' | 'widgets'>,
  lvgl: LvglLimits,
): Generator<Gap> {
  for (const widget of walkWidgets(widgets)) {
    yield* gapsOfWidget(widget, `${name}/${widget.varName}`, lvgl);
  }
}

/**
 * A widget can yield several gaps. One of an unsupported type still has its styles and events
 * checked.
 */
function* gapsOfWidget(widget: WidgetNode, location: string, lvgl: LvglLimits): Generator<Gap> {
  const { type, styleChanges = [], events, canvasShapes = [] } = widget;
  if (lvgl.unsupportedWidgets.includes(type)) {
    yield { type: 'unsupportedWidget', item: type, location };
  }
  yield* styleGaps(styleChanges, location, lvgl);
  if (type === 'lv_chart' && !lvgl.chartAxisTickAndZoom && hasTickOrZoom(widget)) {
    yield { type: 'chartTickZoom', location };
  }
  const hasPolygon = canvasShapes.some((shape) => shape.type === 'POLYGON');
  if (type === 'lv_canvas' && !lvgl.canvasNativePolygon && hasPolygon) {
    yield { type: 'canvasPolygon', location };
  }
  if (type === 'lv_keyboard' && !lvgl.pinyinNineKeys) {
    const { ime_pinyin: typesPinyin, ime_pinyin_mode: mode } = propsOf(widget, 'lv_keyboard');
    if (typesPinyin && mode === 'K9') yield { type: 'pinyinNineKeys', location };
  }
  yield* eventGaps(events, location, lvgl);
}

/**
 * Ticks count when some axis shows them and the stored axes differ from the defaults. A chart
 * without stored axes passes the check for defaults, since every holds for an empty list, and then
 * its zoom alone decides.
 */
function hasTickOrZoom(chart: WidgetNode): boolean {
  const { chartAxes = [], properties } = chart;
  const hasTicks = chartAxesOf(chart).some(({ enableTick }) => enableTick);
  const zooms = [properties.zoom_x, properties.zoom_y];
  return (
    (hasTicks && !chartAxes.every(isDefaultAxis)) ||
    zooms.some((zoom) => typeof zoom === 'number' && zoom !== noZoom)
  );
}

/**
 * A zoom of 512 is reported; 256 or a missing zoom is not.
 */
const noZoom = 256;

/** A new chart has ticks that nobody asked for. */
function isDefaultAxis(axis: ChartAxis): boolean {
  // The range is copied from the axis itself, so a changed range doesn't make it differ. Just the
  // keys that the axis has are compared: one with axis left and majorLen 8 fails if no known axis
  // has that length.
  const { rangeMin, rangeMax } = axis;
  return [...newChartAxes, ...defaultChartAxes].some((known) => {
    const asNew = { ...known, rangeMin, rangeMax };
    return Object.entries(axis).every(([key, value]) => value === asNew[key as keyof ChartAxis]);
  });
}

function* eventGaps(
  events: readonly EventBinding[] = [],
  location: string,
  lvgl: LvglLimits,
): Generator<Gap> {
  for (const { code, actions } of events) {
    // An empty code is no gap, but the actions of such an event are still searched.
    if (code && !lvgl.sentEventCodes.has(dispatchEventCode(code))) {
      yield { type: 'unsupportedEvent', item: code, location };
    }
    for (const action of actions) {
      if ('styleChanges' in action) yield* styleGaps(action.styleChanges, location, lvgl);
      yield* codeGaps(customCodeOf(action), location, lvgl);
    }
  }
}

/**
 * The location is the bare name of the timer, without its screen.
 */
function* timerGaps(timers: readonly TimerDef[] = [], lvgl: LvglLimits): Generator<Gap> {
  for (const { varName, actions } of timers) {
    for (const action of actions) yield* codeGaps(customCodeOf(action), varName, lvgl);
  }
}

/**
 * Gives an empty string for actions without custom code, in which the search finds nothing.
 */
const customCodeOf = (action: EventAction) => ('customCode' in action && action.customCode) || '';

function* codeGaps(
  code: string,
  location: string,
  { eventSendTakesObject }: LvglLimits,
): Generator<Gap> {
  // Yields once per piece of code, however many calls it holds. The pattern needs an LV_EVENT_
  // constant after a comma and before the next semicolon, as in lv_event_send(ui->ok,
  // LV_EVENT_CLICKED, NULL).
  if (!eventSendTakesObject && eventSendToObject.test(code)) yield { type: 'eventSend', location };
}

/** C compilers may do no more than warn of it, and then the product crashes. */
const eventSendToObject = /\blv_event_send\s*\([^;]*,\s*LV_EVENT_/;

function* styleGaps(
  styles: readonly Pick<StyleChange, 'property' | 'value'>[] = [],
  location: string,
  lvgl: LvglLimits,
): Generator<Gap> {
  for (const style of styles) {
    // The result names the property, with the value where that is what is lacking, as in
    // text_align MIDDLE; it is empty for a style that LVGL has.
    const item = missingStyle(style, lvgl);
    if (item) yield { type: 'droppedStyle', item, location };
  }
}
