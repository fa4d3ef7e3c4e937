import { resolveLvglProfile } from '../codegen/profiles.ts';
import type { EventAction } from '../model/events/event-action.ts';
import type { Screen } from '../model/project/screen.ts';
import type { WidgetType } from '../model/widgets/widget-catalogue.ts';
import { aScreen, aWidget } from './records.ts';
import { type SampleView, type WidgetSample, widgetSamples } from './widget-samples.ts';

/** A long screen with the samples of several widget types below each other. */
export interface SampleSheet {
  readonly screen: Screen;
  readonly height: number;
  readonly views: Readonly<Record<string, SampleView>>;
  readonly blocks: readonly SampleBlock[];
}

export interface SampleBlock {
  readonly type: WidgetType;
  readonly samples: readonly WidgetSample[];
  readonly top: number;
  readonly height: number;
}

/** As few as possible: each costs a start of the simulator. */
export function sampleSheets(
  types: readonly WidgetType[],
  displayWidth: number,
  versionId: string,
): readonly SampleSheet[] {
  const sheets: SampleBlock[][] = [[]];
  for (const type of types) {
    const last = sheets.at(-1)?.at(-1);
    const block = sampleBlock(type, displayWidth, versionId, last ? last.top + last.height : 0);
    if (block.top + block.height <= longestSheet) sheets.at(-1)?.push(block);
    else sheets.push([sampleBlock(type, displayWidth, versionId, 0)]);
  }
  return sheets.map((blocks, index) => sampleSheet(blocks, index, versionId));
}

/** LVGL counts pixels up to 8191. */
const longestSheet = 4000;
const gap = 24;

function sampleBlock(
  type: WidgetType,
  displayWidth: number,
  versionId: string,
  top: number,
): SampleBlock {
  const samples = [
    ...widgetSamples(type, displayWidth, versionId),
    ...(displayWidth === 480 && !showsItemStates(type)
      ? samplesInStates(type, displayWidth, versionId)
      : []),
  ];
  let [x, y, bottom] = [gap, top + gap, top + gap];
  const placed = samples.map((sample) => {
    const { w, h } = sample.widget;
    if (x > gap && x + w + gap > displayWidth) [x, y] = [gap, bottom];
    const widget = { ...sample.widget, x: w + gap > displayWidth ? 0 : x, y };
    x += w + gap;
    bottom = Math.max(bottom, y + h + sample.roomBelow + gap);
    return { ...sample, widget };
  });
  return { type, samples: placed, top, height: bottom - top };
}

/** Types whose previews show the states of an item. They have samples with such an item. */
const showsItemStates = (type: WidgetType) => ['lv_list', 'lv_menu'].includes(type);

/** The new widget in all states but the default one. */
function samplesInStates(
  type: WidgetType,
  displayWidth: number,
  versionId: string,
): readonly WidgetSample[] {
  return widgetSamples(type, displayWidth, versionId)
    .slice(0, 1)
    .flatMap((sample) =>
      ['pressed', 'checked', 'focused', 'disabled', 'edited'].map((state) => {
        const id = `${type}_${state}`;
        return { ...sample, widget: { ...sample.widget, id, varName: id }, view: { state } };
      }),
    );
}

function sampleSheet(
  blocks: readonly SampleBlock[],
  index: number,
  versionId: string,
): SampleSheet {
  const samples = blocks.flatMap((block) => block.samples);
  return {
    screen: sampleScreen(`sheet_${index}`, samples, versionId),
    height: Math.max(...blocks.map(({ top, height }) => top + height)),
    views: sampleViews(samples),
    blocks,
  };
}

/** Shows the widgets where they stand, each as its view tells. */
export function sampleScreen(
  name: string,
  samples: readonly WidgetSample[],
  versionId: string,
): Screen {
  const { lvText } = resolveLvglProfile(versionId).profile.target;
  const actions = samples.flatMap(({ code, ...sample }) =>
    stateActions({ ...sample, code: code && lvText(code) }, name),
  );
  return aScreen({
    id: name,
    name,
    widgets: [focusTaker, ...samples.map(({ widget }) => widget)],
    background: '#FFFFFF',
    events: [{ id: name, code: 'LV_EVENT_SCREEN_LOADED', actions: [firstPicture, ...actions] }],
  });
}

/** The simulator moves the focus from the first widget to the screen, which ends its editing. */
const focusTaker = aWidget('lv_btn', {
  id: 'focus_taker',
  w: 1,
  h: 1,
  styleChanges: [{ part: 'main', state: 'default', property: 'opa', value: 0 }],
});

/** LVGL 9 takes the layout of a widget as it is when that changes its state before it is drawn. */
const firstPicture: EventAction = {
  id: 'first_picture',
  type: 'custom-code',
  customCode: 'lv_refr_now(NULL);',
};

export function sampleViews(samples: readonly WidgetSample[]): SampleSheet['views'] {
  return Object.fromEntries(samples.map(({ widget, view }) => [widget.id, view]));
}

/** What brings the running widget to its view. */
function stateActions({ widget, view, code }: WidgetSample, screen: string): EventAction[] {
  const { id, varName } = widget;
  if (code) {
    const customCode = `{ lv_obj_t *it = ${screen}_get(&ui_manager)->${varName}; ${code} }`;
    return [{ id, type: 'custom-code', customCode }];
  }
  if (!view.state) return [];
  const generalChanges = [{ property: 'add_state', value: view.state }] as const;
  return [{ id, type: 'set-style', targetScreenId: screen, targetWidgetId: id, generalChanges }];
}
