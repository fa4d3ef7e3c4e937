/*
 * Builds one project with a widget for each type in the registry of an LVGL version, plus a
 * scatter chart, component instances and the resource widgets, and gathers the fonts, images and C
 * code that go with it. sampleProject makes the widgets and lets inRows spread them over screens,
 * each with the shared click event and its own copy of the timer. sampleInputs then converts what
 * that project uses. The parts refer to each other by plain ids such as lv_switch, card_0 or
 * page1, so a renamed id has to be followed into actionFields. The functions read constants
 * declared below them, and can run only once the module is evaluated.
 */
import type { BuildInputs } from '../codegen/core/build-context.ts';
import type { ComponentDef } from '../model/components/component-def.ts';
import type { InstanceOverrides } from '../model/components/instance-override.ts';
import type { EventAction, EventActionType } from '../model/events/event-action.ts';
import type { EventBinding } from '../model/events/event-binding.ts';
import { defaultLvglVersion } from '../model/lvgl/versions.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import type { TimerDef } from '../model/timers/timer-def.ts';
import { newWidget } from '../model/widgets/new-widget.ts';
import { getWidgetRegistry } from '../model/widgets/widget-catalogue.ts';
import type { PropDef, WidgetDef } from '../model/widgets/widget-def.ts';
import type { WidgetLists } from '../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../model/widgets/widget-node.ts';
import { convertedFonts } from './converted-fonts.ts';
import { aProject, aScreen, aWidget } from './records.ts';
import { convertedSampleImages, resourceWidgets, sampleTypographies } from './sample-resources.ts';

/** Could end a C string, a comment or a line, or draw in the next one. */
const text = '"你好" */ /* ??/\n%s\\';

/**
 * Shared by the project, the placing of new widgets and inRows, so that rows break exactly where
 * the display ends.
 */
const display = { width: 800, height: 480, colorDepth: 32 };

/** Something of all that a design for this LVGL can have. */
export function sampleProject(lvglVersion = defaultLvglVersion.id): ProjectDocument {
  // The registry depends on the version, and so do the widgets and the number of screens. There
  // must be at least two screens, because the screen-jump action names page1.
  const types = getWidgetRegistry(lvglVersion).getAllWidgets();
  const own = types.map((def) => sampleWidget(def, lvglVersion));
  const all = [...own, scatterChart, ...instances, ...resourceWidgets];
  return aProject({
    lvglVersion,
    projectInfo: { name: text, createdAt: '', modifiedAt: '' },
    display,
    settings: { useMultiLanguage: true },
    screens: inRows(all).map((widgets, index) =>
      aScreen({
        id: `page${index}`,
        name: `page_${index}`,
        widgets,
        events: [clicked],
        timers: [{ ...timer, id: `timer${index}`, activeOnly: true }],
      }),
    ),
    components: [card],
    typographies: sampleTypographies,
    timers: [timer],
    macros: ['1 /* one', '1 +\n1 ??/', text].map((value, index) => ({
      name: `MACRO_${index}`,
      value,
      kind: 'user',
    })),
    i18n: {
      languages: ['en', 'de', 'zh-CN'].map((code) => ({ code, displayName: code })),
      entries: [{ key: 'greeting', values: { en: 'Hello', de: 'Grüße', 'zh-CN': text } }],
    },
  });
}

/** What the code of the sample needs besides: its fonts, its images and the user's functions. */
export async function sampleInputs(project = sampleProject()): Promise<Partial<BuildInputs>> {
  // Neither conversion waits for the other, and if one fails, the whole call rejects.
  const [images, { fonts, customFiles }] = await Promise.all([
    convertedSampleImages(project),
    convertedFonts(project),
  ]);
  // Defines the functions that the actions call by name, and joins the custom files that come with
  // the fonts.
  const answers = { relativePath: 'custom/answers.c', content: customCode };
  return { fonts, images, customFiles: [...customFiles, answers] };
}

/**
 * Starts from what newWidget makes, or from a bare record where that gives nothing, and lays the
 * sample's values over it. Later spreads win: the lists replace those of the widget, and the
 * properties are built anew from the definition instead of being merged. The type serves as id and
 * varName, which lets actions target lv_btn or lv_led.
 */
function sampleWidget({ type, props }: WidgetDef, versionId: string): WidgetNode {
  const place = { x: 0, y: 0, display, documentName: '', takenNames: new Set<string>() };
  const widget = newWidget({ type, versionId, ...place }) ?? aWidget(type);
  // A TEXT prop gets the awkward text, a BOOL true and a RESOURCE flag.png. Props of other types
  // have no entry in sampleValues and keep their default.
  const values = props.map(({ key, ...prop }) => [
    key,
    sampleValues[prop.type] ?? prop.defaultValue,
  ]);
  return {
    ...widget,
    ...lists,
    id: type,
    varName: type,
    properties: {
      ...Object.fromEntries(values),
      ...(type === 'lv_gif' && { src: 'turning.gif' }),
      // Barcodes know no Chinese.
      ...(type === 'lv_barcode' && { data: '"42" */ \\' }),
      year: 2027,
      month: 1,
      day: 2,
    },
    textKeys: { text: 'greeting' },
    listTextKeys: Object.fromEntries(Object.keys(lists).map((list) => [list, ['greeting']])),
    events: [{ ...clicked, actions: [] }],
  };
}

/** The only chart with x values. */
const scatterChart = aWidget('lv_chart', {
  id: 'scatter',
  w: 100,
  h: 100,
  properties: { type: 'SCATTER' },
  chartSeries: [{ name: 'a', color: '#F44336', valuesText: '10,50,90', xValuesText: '10,30,80' }],
});

const sampleValues: { readonly [Type in PropDef['type']]?: string | boolean } = {
  TEXT: text,
  BOOL: true,
  RESOURCE: 'flag.png',
};

/** Each type takes those that it knows. */
const lists: WidgetLists = {
  animImgSrc: ['flag.png'],
  btnMatrixMap: [[text, '2'], ['3']],
  dropdownOptions: [text, '2'],
  listItems: ['text', 'symbol', 'button'].map((type) => ({ type, text, symbol: '\uF00D' })),
  menuItems: [text, '2'],
  msgboxButtons: [text, '2'],
  rollerOptions: [text, '2'],
  spanItems: [{ text, color: '#FF0000', underline: true }, { text: '2' }],
  tableCells: [[text, '2'], ['3']],
  tabPages: [text, '2'].map((name) => ({ id: name, name, content: text })),
  tilePages: [text, '2'],
  winButtons: [{ id: '1', type: 'SYMBOL', symbol: '\uF00D', width: 40, height: 30 }],
  canvasShapes: [
    { id: '1', type: 'RECT', x: 5, y: 5, color: '#4CAF50', gradDir: 'HOR' },
    { id: '2', type: 'ARC', x: 100, y: 60, color: '#F44336' },
    { id: '3', type: 'TEXT', x: 5, y: 50, color: '#000000', text },
    { id: '4', type: 'IMAGE', x: 5, y: 100, imageSrc: 'flag.png' },
    {
      id: '5',
      type: 'LINE',
      x: 0,
      y: 0,
      color: '#000000',
      points: [0, 90].map((x) => ({ x, y: 140 })),
    },
    {
      id: '6',
      type: 'POLYGON',
      x: 0,
      y: 0,
      color: '#2196F3',
      points: [1, 2, 3].map((i) => ({ x: 140 + 10 * i, y: 10 * i * i })),
    },
  ],
};

/**
 * Demands an entry for each type of action, so a new type in the model fails to compile until it
 * has a sample here. The id and the type are left out because both come from the key.
 */
type ActionFields = {
  readonly [Type in EventActionType]: Omit<Extract<EventAction, { type: Type }>, 'id' | 'type'>;
};

/** One of each type. */
const actionFields: ActionFields = {
  'call-function': { functionName: 'answer' },
  'custom-code': { customCode: 'int one = 1;\n(void)one;' },
  'timer-control': { targetTimerId: 'timer', timerOperation: 'stop' },
  'widget-action': { targetWidgetId: 'lv_switch', widgetOperation: 'check' },
  'set-style': {
    targetWidgetId: 'lv_btn',
    valueChanges: [{ property: 'text', value: text }],
    generalChanges: [{ property: 'height', value: 60 }],
    styleChanges: [{ property: 'bg_color', part: 'main', state: 'default', value: '#4CAF50' }],
  },
  'play-animation': {
    targetWidgetId: 'lv_led',
    animation: { zoom: { enabled: true, from: 256, to: 512, timeMs: 200, readyCbName: 'zoomed' } },
  },
  'component-action': { targetWidgetId: 'card_0', componentActionId: 'more' },
  'switch-language': { languageMode: 'fixed', languageCode: 'zh-CN' },
  'screen-jump': { targetScreenId: 'page1' },
};

/**
 * Object.entries loses which fields belong to which type, hence the cast; ActionFields has already
 * checked the pairs.
 */
const actions = Object.entries(actionFields).map(
  ([type, fields]) => ({ id: type, type, ...fields }) as EventAction,
);

const clicked: EventBinding = { id: 'clicked', code: 'LV_EVENT_CLICKED', actions };

/**
 * Stands in the project under this id, which timer-control targets, and is copied into each screen
 * as timer0, timer1 and so on. It starts by itself, so the screen-jump is filtered out: otherwise
 * the screen would change without a click.
 */
const timer: TimerDef = {
  id: 'timer',
  varName: 'once',
  periodMs: 100,
  repeatCount: 1,
  autoStart: true,
  actions: actions.filter(({ type }) => type !== 'screen-jump'),
};

/**
 * Triggers and actions name widgets by their ids inside the card: chosen listens to button, and
 * more increments count. Instances use these ids in turn, through triggerId and componentActionId.
 */
const card: ComponentDef = {
  id: 'card',
  name: 'Card',
  w: 200,
  h: 100,
  background: '#FFEB3B',
  backgroundOpacity: 255,
  widgets: [
    aWidget('lv_btn', { id: 'button', properties: { text }, events: [clicked] }),
    aWidget('lv_spinbox', { id: 'count', y: 50 }),
    aWidget('lv_canvas', { id: 'drawing', x: 110, w: 30, h: 30 }),
  ],
  triggers: [{ id: 'chosen', name: 'chosen', widgetId: 'button', code: 'LV_EVENT_CLICKED' }],
  actions: [{ id: 'more', name: 'more', widgetId: 'count', operation: 'increment-value' }],
};

/**
 * One instance leaves the card as it is, the other changes two of its widgets, by their ids in the
 * card. The index becomes part of the instance's id, and component-action needs card_0.
 */
const overrides: readonly InstanceOverrides[] = [
  {},
  { button: { properties: { text: 'OK' }, w: 150 }, count: { x: 50 } },
];

const instances = overrides.map((componentOverrides, index) =>
  aWidget('ui_component', {
    id: `card_${index}`,
    w: card.w,
    h: card.h,
    componentId: card.id,
    componentOverrides,
    events: [{ ...clicked, triggerId: 'chosen' }],
  }),
);

/**
 * The names must match functionName and readyCbName in actionFields.
 */
const customCode = `#include "./gui_app.h"
void answer(lv_event_t *e) { (void)e; }
void zoomed(lv_anim_t *a) { (void)a; }
`;

/** The widgets in rows, the high ones first, on as many screens as they need. */
function inRows(widgets: readonly WidgetNode[]): readonly (readonly WidgetNode[])[] {
  const pages: WidgetNode[][] = [];
  // Starts as if a screen were full, so that the first widget opens a row and a page by the same
  // rules as later ones.
  let [x, y, nextY] = [display.width, display.height, display.height];
  for (const widget of widgets.toSorted((a, b) => b.h - a.h)) {
    if (x + widget.w > display.width) [x, y] = [0, nextY];
    // A new row that would reach below the display moves to the top of a new page. With rows 200
    // high, the second starts at 230 and ends at 430, which fits in 480; a third would start at
    // 460 and gets a new page.
    if (y + widget.h > display.height) {
      pages.push([]);
      y = 0;
    }
    pages.at(-1)?.push({ ...widget, x, y });
    // The first widget of a row is its highest, thanks to the sorting, so it alone decides where
    // the next row starts.
    if (x === 0) nextY = y + widget.h + gap;
    x += widget.w + gap;
  }
  return pages;
}

const gap = 30;
