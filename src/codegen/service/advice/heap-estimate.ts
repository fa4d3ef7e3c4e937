import type { HeapWarning } from '../../../bridge/codegen-operations.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { Screen } from '../../../model/project/screen.ts';
import { listFieldTexts } from '../../../model/texts/widget-texts.ts';
import type { WidgetType } from '../../../model/widgets/widget-catalogue.ts';
import type { WidgetLists } from '../../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { resolveLvglProfile } from '../../profiles.ts';
import type { UnpackedImage } from './unpacked-images.ts';

/**
 * Warns when the screens that exist at the same time, with the images that are unpacked to be drawn,
 * come near to the memory that LVGL has.
 */
export function estimateScreenHeap(
  project: ProjectDocument,
  budgetKb: number,
  unpackedImages: readonly UnpackedImage[] = [],
): HeapWarning | undefined {
  const { objectFactor: factor } = resolveLvglProfile(project.lvglVersion).profile.memory;
  const strategy = project.settings?.generationStrategy ?? 'resource';
  const largestFirst = project.screens
    .map((screen) => ({
      screenName: screen.name,
      estimatedKb: Math.ceil((screenBytes(screen) * factor) / 1024),
    }))
    .sort((a, b) => b.estimatedKb - a.estimatedKb);
  // While one screen replaces another, both exist.
  const screens = [
    ...(strategy === 'resource' ? largestFirst.slice(0, 2) : largestFirst),
    ...unpackedImages.map(({ path, packing, bytes }) => ({
      screenName: `${path} (${packing})`,
      estimatedKb: Math.ceil(bytes / 1024),
    })),
  ];
  const requiredKb = screens.reduce((sum, { estimatedKb }) => sum + estimatedKb, 0);
  const isNear = requiredKb * 100 >= budgetKb * 80;
  return isNear ? { requiredKb, budgetKb, strategy, screens } : undefined;
}

// All costs are bytes of LVGL's heap on a 32-bit chip.

const screenCost = 160 + 3 * 40;
const widgetCost = 100;
const eventCost = 16;
const propertyCost = 4;
const styleChangeCost = 8;
const partAndStateCost = 40;

const typeCosts: Partial<Record<string, number>> = {
  lv_label: 60,
  lv_btn: 0,
  lv_btnmatrix: 80,
  lv_textarea: 320,
  lv_dropdown: 160,
  lv_roller: 260,
  lv_keyboard: 160,
  lv_checkbox: 120,
  lv_switch: 40,
  lv_slider: 60,
  lv_bar: 50,
  lv_arc: 60,
  lv_chart: 100,
  lv_table: 80,
  lv_meter: 120,
  lv_list: 60,
  lv_tabview: 300,
  lv_tileview: 80,
  lv_win: 260,
  lv_msgbox: 260,
  lv_menu: 300,
  lv_img: 40,
  lv_canvas: 60,
  lv_line: 40,
  lv_led: 40,
  lv_spinner: 100,
  lv_calendar: 600,
  lv_colorwheel: 120,
} satisfies Partial<Record<WidgetType, number>>;
const otherTypeCost = 60;

const textProperties = ['text', 'placeholder', 'title', 'options', 'label'];

/** For each entry of a list of texts, besides the text. */
const textEntryCosts = {
  dropdownOptions: 0,
  rollerOptions: 0,
  msgboxButtons: 0,
  tilePages: 0,
  menuItems: 0,
  btnMatrixMap: 16,
  tableCells: 8,
  spanItems: 100,
  listItems: 220,
  tabPages: 260,
  tabPageContents: 0,
};

const entryCosts = {
  winButtons: 180,
  linePoints: 8,
  meterScales: 150,
  meterIndicators: 60,
} satisfies Partial<Record<keyof WidgetLists, number>>;

const chartSeriesCost = 40;
const chartValueCost = 4;

function screenBytes({ widgets, events = [] }: Screen): number {
  return screenCost + eventCost * events.length + sumOf(widgets, estimateWidgetHeap);
}

/** The bytes of a widget with all below it. */
export function estimateWidgetHeap(widget: WidgetNode): number {
  const { type, styleChanges = [], events = [], children } = widget;
  const partsAndStates = new Set(styleChanges.map(({ part, state }) => `${part}:${state}`));
  return (
    widgetCost +
    (typeCosts[type] ?? otherTypeCost) +
    propertyBytes(widget) +
    styleChangeCost * styleChanges.length +
    partAndStateCost * partsAndStates.size +
    eventCost * events.length +
    listBytes(widget) +
    sumOf(children, estimateWidgetHeap)
  );
}

function propertyBytes({ properties }: WidgetNode): number {
  const set = Object.entries(properties).filter(
    ([, value]) => value !== undefined && value !== '' && value !== false,
  );
  return sumOf(set, ([key, value]) =>
    textProperties.includes(key) && typeof value === 'string'
      ? propertyCost + textBytes(value)
      : propertyCost,
  );
}

function listBytes(widget: WidgetNode): number {
  const texts = sumOf(Object.entries(textEntryCosts), ([field, cost]) =>
    sumOf(listFieldTexts(widget, field), (text) => cost + textBytes(text)),
  );
  const entries = sumOf(
    Object.entries(entryCosts),
    ([field, cost]) => cost * (widget[field as keyof typeof entryCosts]?.length ?? 0),
  );
  const series = sumOf(widget.chartSeries ?? [], ({ valuesText }) => {
    const values = valuesText.split(',').filter((value) => value.trim());
    return chartSeriesCost + chartValueCost * values.length;
  });
  return texts + entries + series;
}

const textBytes = (text: string) => Buffer.byteLength(text) + 1;

function sumOf<Item>(items: readonly Item[], bytesOf: (item: Item) => number): number {
  return items.reduce((sum, item) => sum + bytesOf(item), 0);
}
