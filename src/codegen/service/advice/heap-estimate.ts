/*
 * Estimates how much of LVGL's memory a design needs at its worst moment, and gives a warning from
 * 80% of the budget on. Each screen is summed from its widgets with the costs of the project's
 * LVGL version, with components filled in. Then the screens that can exist together are chosen,
 * and LVGL's own need, the largest drawing layer and the unpacked images are added. The sizes stay
 * in bytes until the list of needs is complete, and become rounded kilobytes there. All of it is
 * computed from the arguments, with no state kept between calls.
 */
import type { HeapWarning } from '../../../bridge/codegen-operations.ts';
import { type ComponentDef, findComponentById } from '../../../model/components/component-def.ts';
import {
  componentScreenId,
  listScreensAndComponents,
} from '../../../model/components/component-documents.ts';
import { isComponentInstance } from '../../../model/components/component-instances.ts';
import { instanceContents } from '../../../model/components/instance-root.ts';
import {
  type EventAction,
  screenJumpSettings,
  targetWidgetIdOf,
} from '../../../model/events/event-action.ts';
import { listHandlers } from '../../../model/events/handlers.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { Screen } from '../../../model/project/screen.ts';
import type { StyleValue } from '../../../model/styles/style-change.ts';
import { listFieldTexts, textListFields } from '../../../model/texts/widget-texts.ts';
import { globalTimerScreenId } from '../../../model/timers/timer-def.ts';
import { normalizeListItems } from '../../../model/widgets/list-items.ts';
import type { WidgetLists } from '../../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import { animatesZoom } from '../../core/events/animations.ts';
import type { HeapCosts } from '../../core/heap-costs.ts';
import type { LayerMemory } from '../../core/lvgl-profile.ts';
import { resolveLvglProfile } from '../../profiles.ts';
import type { GifPixelBytes } from './gif-memory.ts';
import type { UnpackedImage } from './unpacked-images.ts';

/** What only the project's files tell. */
export interface ShownFiles {
  /**
   * Without it the pixels of GIFs count as nothing.
   */
  readonly gifPixelBytes?: GifPixelBytes;
  /**
   * Each is added as a need of its own, so the list must hold just those that are in memory
   * together.
   */
  readonly unpackedImages?: readonly UnpackedImage[];
}

/** Warns when all that exists at the same time comes near to the memory that LVGL has. */
export function estimateScreenHeap(
  project: ProjectDocument,
  budgetKb: number,
  { gifPixelBytes, unpackedImages = [] }: ShownFiles = {},
): HeapWarning | undefined {
  const { costs, layers } = resolveLvglProfile(project.lvglVersion).profile.memory;
  // Decides whether screens may be left out: with 'resource' those that aren't shown don't exist,
  // with any other strategy all count.
  const strategy = project.settings?.generationStrategy ?? 'resource';
  const design = { costs, components: project.components, gifPixelBytes };
  // The order matters twice: the two largest are taken from the front below, and the warning lists
  // the screens in this order. The screen object stays in the entry because the kept ones are
  // found by identity.
  const largestFirst = project.screens
    .map((screen) => ({ screen, name: screen.name, bytes: screenBytes(screen, design) }))
    .sort((a, b) => b.bytes - a.bytes);
  const kept = keptScreens(project);
  // Kept screens are taken out first, so that they don't use up the two places of a change of
  // screens. With none kept, sizes of 31, 20, 12 and 4 KB leave 31 and 20.
  const others = largestFirst.filter(({ screen }) => !kept.has(screen));
  // While one screen replaces another, both exist.
  const absent = strategy === 'resource' ? others.slice(2) : [];
  const layer = largestLayer(project, layers);
  // Filtering the sorted list, rather than joining kept and others, keeps the screens in order of
  // size.
  const needs = [
    ...largestFirst.filter((screen) => !absent.includes(screen)),
    { name: 'LVGL', bytes: costs.lvgl },
    ...(layer ? [{ name: `${layer.location} (layer)`, bytes: layer.bytes }] : []),
    ...unpackedImages.map(({ path, packing, bytes }) => ({ name: `${path} (${packing})`, bytes })),
  ];
  // Each need is rounded up before the sum, so the total is exactly what the listed numbers add up
  // to, though it may lie some KB above the sum of the bytes.
  const screens = needs.map(({ name, bytes }) => ({
    screenName: name,
    estimatedKb: Math.ceil(bytes / 1024),
  }));
  const requiredKb = sumOf(screens, ({ estimatedKb }) => estimatedKb);
  // Both sides are whole numbers if the budget is, which avoids a fraction at the limit: 32 KB of
  // 40 gives 3200 >= 3200 and warns, 32 of 41 gives 3200 >= 3280 and doesn't.
  const isNear = requiredKb * 100 >= budgetKb * 80;
  return isNear ? { requiredKb, budgetKb, strategy, screens } : undefined;
}

/** What some jump leaves in memory, be it from a component on the screen or from a global timer. */
function keptScreens(project: ProjectDocument): ReadonlySet<Screen> {
  const keeping = listHandlers(project).filter(({ actions }) => actions.some(keepsOldScreen));
  // These ids may belong to a screen, to a component or to the global timers, which is why each is
  // looked up in its own way below.
  const places = new Set(keeping.map(({ documentId }) => documentId));
  // A jump inside a component leaves whichever screen shows an instance of it, so the screen's
  // widgets are searched for such instances.
  const hasKeepingComponent = ({ widgets }: Screen) =>
    [...walkWidgets(widgets)].some(
      (widget) =>
        isComponentInstance(widget) && places.has(componentScreenId(widget.componentId ?? '')),
    );
  // The result holds the project's own screen objects, as the caller compares by identity. A
  // keeping jump in a global timer may happen on any screen and so keeps them all.
  return new Set(
    project.screens.filter(
      (screen) =>
        places.has(screen.id) || places.has(globalTimerScreenId) || hasKeepingComponent(screen),
    ),
  );
}

/**
 * A jump without a target doesn't count, as it leaves no screen. The setting is read through
 * screenJumpSettings and not from the action, where it may be absent.
 */
function keepsOldScreen(action: EventAction): boolean {
  return (
    action.type === 'screen-jump' &&
    Boolean(action.targetScreenId) &&
    !screenJumpSettings(action).screenAutoDelete
  );
}

/**
 * Handed down unchanged through the widget tree, except that components is dropped inside an
 * instance to end the expansion.
 */
interface Design {
  readonly costs: HeapCosts;
  readonly components?: readonly ComponentDef[];
  readonly gifPixelBytes?: GifPixelBytes;
}

/**
 * Adds the screen object and its own events to the widgets. An event on a widget is counted with
 * that widget.
 */
export function screenBytes({ widgets, events = [] }: Screen, design: Design): number {
  const { screen, event } = design.costs;
  return screen + event * events.length + sumOf(widgets, (widget) => widgetBytes(widget, design));
}

/** The memory that a widget takes, with all below it. */
function widgetBytes(widget: WidgetNode, design: Design): number {
  // Falsy for ordinary widgets and for an instance whose component isn't found; the latter is then
  // counted like any other widget.
  const component =
    isComponentInstance(widget) && findComponentById(design.components, widget.componentId);
  // The contents are counted anew for each instance, as each creates its own widgets: two
  // instances of a component with 50 buttons count 100.
  if (component) {
    // Not expanded any deeper: a damaged project may hold a component that contains itself.
    return widgetBytes(instanceContents(widget, component), { ...design, components: undefined });
  }
  const { type, styleChanges = [], events = [], children } = widget;
  const { costs, gifPixelBytes } = design;
  // Several changes for the same part and state share one entry. Two for main:pressed and one for
  // knob:default give 3 style changes but 2 pairs.
  const ownStyles = new Set(styleChanges.map(({ part, state }) => `${part}:${state}`));
  // The main part in its default state has no extra cost; its changes still pay styleChange each.
  ownStyles.delete('main:default');
  // A type without a known cost adds 0 for itself, while its texts, events and children still
  // count.
  return (
    (costs.widgets[type as keyof HeapCosts['widgets']] ?? 0) +
    costs.styleChange * styleChanges.length +
    costs.partAndState * ownStyles.size +
    costs.event * events.length +
    textBytes(widget) +
    entryBytes(widget, costs) +
    (gifPixelBytes?.(widget) ?? 0) +
    sumOf(children, (child) => widgetBytes(child, design))
  );
}

/**
 * Counts the texts that a widget holds in memory, both its own and those in its lists.
 */
function textBytes(widget: WidgetNode): number {
  const ownTexts = textProperties.map((key) => widget.properties[key]);
  const listTexts = textListFields
    // Its texts stay in the program.
    .filter((field) => field !== 'btnMatrixMap')
    .flatMap((field) => listFieldTexts(widget, field));
  // Bytes of UTF-8 count, not characters, with one more for the closing zero: 'é' takes 2 + 1 = 3.
  // Missing and empty texts, and values that aren't strings, take nothing.
  return sumOf([...ownTexts, ...listTexts], (text) =>
    typeof text === 'string' && text ? Buffer.byteLength(text) + 1 : 0,
  );
}

/**
 * A widget may have any of these; those it lacks are undefined and add 0.
 */
const textProperties = ['text', 'placeholder', 'title', 'content', 'options', 'label'];

/**
 * Adds what grows with the number of entries instead of the number of widgets: list entries, chart
 * values and the pixels of codes.
 */
function entryBytes(widget: WidgetNode, costs: HeapCosts): number {
  // Object.entries widens the keys to string, so the cast gives back the names of the widget's
  // lists.
  const lists = Object.entries(costs.entries) as [keyof WidgetLists, number][];
  // Some lists hold rows of cells. Flattened, [[a, b], [c]] counts 3 entries, and a plain list
  // keeps its length.
  const entries = sumOf(lists, ([field, cost]) => cost * (widget[field]?.flat().length ?? 0));
  // These are counted apart because their cost depends on the type of each item.
  const items = sumOf(normalizeListItems(widget.listItems), ({ type }) => costs.listItems[type]);
  // The values are one text with commas, so '1,2,3' counts 3. The series of a chart are added up.
  const values = sumOf(widget.chartSeries ?? [], ({ valuesText }) => valuesText.split(',').length);
  // One bit for each pixel.
  const codeBits = hasCodePixels(widget) ? widget.w * widget.h : 0;
  // A started byte counts as a whole one: a code of 9 * 9 pixels has 81 bits and takes 11 bytes.
  return entries + items + costs.chartValue * values + Math.ceil(codeBits / 8);
}

const hasCodePixels = ({ type }: WidgetNode) => type === 'lv_qrcode' || type === 'lv_barcode';

/**
 * An empty list gives 0, so callers need no check of their own.
 */
function sumOf<Item>(items: readonly Item[], bytesOf: (item: Item) => number): number {
  return items.reduce((sum, item) => sum + bytesOf(item), 0);
}

interface Layer {
  /** The screen and the widget. */
  readonly location: string;
  /**
   * Greater than 0, as widgets without a layer are filtered out.
   */
  readonly bytes: number;
}

/** The layer that takes most memory. Where that isn't there, LVGL doesn't draw the widget. */
function largestLayer(project: ProjectDocument, memory: LayerMemory): Layer | undefined {
  // Components are searched by themselves, so a widget in one is found once, under the component's
  // name, however many instances there are.
  const widgets = listScreensAndComponents(project).flatMap((screen) =>
    [...walkWidgets(screen.widgets)].map((widget) => ({ screenName: screen.name, widget })),
  );
  const actions = listHandlers(project).flatMap((handler) => handler.actions);
  // An animation can zoom a widget that has no such style, so its targets are collected from all
  // handlers before any widget is judged.
  const zoomedIds = new Set(actions.filter(animatesZoom).map(targetWidgetIdOf));
  // Depends on the LVGL version as well as the color depth, as the memory profile does the
  // conversion.
  const bytesPerPixel = memory.bytesPerPixel(project.display.colorDepth);
  const bytesOf = (widget: WidgetNode): number => {
    const pixelBytes = widget.w * widget.h * bytesPerPixel;
    // Checked before the other effects: a zoomed or turned widget needs all its pixels at once, so
    // the limit of a strip must not apply even if its corners are clipped too.
    if (zoomedIds.has(widget.id) || differsFrom(noTransform, widget)) return pixelBytes;
    // Other effects are drawn strip by strip. A small widget may need less than a strip: 50 * 20
    // pixels of 4 bytes take 4000.
    return differsFrom(noEffect, widget) ? Math.min(pixelBytes, memory.stripBytes) : 0;
  };
  // Just the largest counts, not the sum. The sort is stable, so the first of equal widgets wins;
  // with none left, index 0 gives undefined.
  return widgets
    .map(({ screenName, widget }) => ({
      location: `${screenName}/${widget.varName}`,
      bytes: bytesOf(widget),
    }))
    .filter(({ bytes }) => bytes > 0)
    .sort((a, b) => b.bytes - a.bytes)[0];
}

/**
 * The values at which LVGL draws the widget unchanged: 256 is a zoom of 100%.
 */
const noTransform = { transform_zoom: 256, transform_angle: 0 };
/**
 * 255 is full opacity, so any lower value calls for a layer.
 */
const noEffect = { clip_corner: false, opa_layered: 255, blend_mode: 'NORMAL' };

/**
 * True when some style change gives the main part another value than the look. The state isn't
 * asked, so a style for the pressed state counts as well. Setting a property to its neutral value,
 * such as a zoom of 256, doesn't.
 */
function differsFrom(
  look: Readonly<Partial<Record<string, StyleValue>>>,
  { styleChanges = [] }: WidgetNode,
): boolean {
  return styleChanges.some(
    ({ part, property, value }) => part === 'main' && property in look && value !== look[property],
  );
}
