import { expect } from 'vitest';
import type { InstanceOverride } from '../../../model/components/instance-override.ts';
import { instanceContents } from '../../../model/components/instance-root.ts';
import type { EventAction } from '../../../model/events/event-action.ts';
import { lvglVersions } from '../../../model/lvgl/versions.ts';
import type { Screen } from '../../../model/project/screen.ts';
import type { StyleChange } from '../../../model/styles/style-change.ts';
import type { WidgetNode, WidgetTree } from '../../../model/widgets/widget-node.ts';
import { anImageFolder, convertedImages } from '../../../testing/converted-images.ts';
import { aProject, aScreen, aStyle, aWidget } from '../../../testing/records.ts';
import { simulatorPicture, testWithSimulator } from '../../../testing/run-simulator.ts';
import { sampleImages } from '../../../testing/sample-images.ts';

const flag = (fillMode: string, state?: string): StyleChange[] => [
  aStyle('main', 'bg_img_src', 'flag.png', state),
  aStyle('main', 'bg_img_fill_mode', fillMode, state),
];
const noFlag = (state?: string) => aStyle('main', 'bg_img_src', '', state);
const aligned = (side: string) => ({ styleChanges: [aStyle('main', 'text_align', side)] });
const text = { text: 'On' };
const bound = { textKeys: { text: 'on' } };
const unbound = { textKeys: { text: '' } };
const i18n = {
  languages: [{ code: 'en', displayName: 'English' }],
  entries: [{ key: 'on', values: { en: 'On' } }],
};
const size = { w: 480, h: 320 };
const card = { id: 'card', name: 'Card', ...size };

/** What a component has, and what an instance makes of it. */
const changes: readonly [type: string, own: Partial<WidgetNode>, override: InstanceOverride][] = [
  ['lv_img', { properties: { src: 'flag.png' } }, { properties: { src: '' } }],
  ['lv_img', {}, { properties: { src: 'flag.png' } }],
  ['lv_obj', { styleChanges: flag('TILE') }, { styleChanges: [noFlag()] }],
  ['lv_obj', { styleChanges: flag('TILE') }, { styleChanges: flag('CENTER') }],
  ['lv_obj', { styleChanges: flag('CENTER') }, { styleChanges: flag('TILE') }],
  ['lv_btn', { properties: text }, aligned('RIGHT')],
  ['lv_btn', { properties: text, ...aligned('LEFT') }, aligned('CENTER')],
  ['lv_btn', { properties: { ...text, text_mode: 'DOT' } }, aligned('LEFT')],
  ['lv_btn', aligned('LEFT'), { properties: text }],
  ['lv_btn', {}, { properties: text, ...aligned('LEFT') }],
  ['lv_label', { ...bound, properties: { text: '' } }, unbound],
  ['lv_btn', bound, unbound],
  ['lv_btn', {}, { ...bound, ...aligned('LEFT') }],
  ['lv_imgbtn', { properties: { ...text, src_released: 'flag.png' } }, aligned('RIGHT')],
];

for (const { id: lvglVersion, major } of lvglVersions) {
  const pictureOf = async (screen: Partial<Screen>, inner: WidgetTree = []) => {
    const project = aProject({
      lvglVersion,
      i18n,
      settings: { useMultiLanguage: true },
      components: [{ ...card, widgets: inner }],
      screens: [aScreen(screen)],
    });
    const images = await convertedImages(project, anImageFolder(sampleImages));
    return Buffer.from((await simulatorPicture(project, images)).pixels);
  };

  testWithSimulator(`LVGL ${major}: an instance shows what it makes of its component`, async () => {
    const widgets = changes.map(([type, own], index) =>
      aWidget(type, { id: `w${index}`, ...placeOf(index), ...own }),
    );
    const componentOverrides = Object.fromEntries(
      changes.map(([, , override], index) => [`w${index}`, override]),
    );
    const instance = aWidget('ui_component', { componentId: 'card', ...size, componentOverrides });
    const expected = instanceContents(instance, { ...card, widgets });
    const shown = await pictureOf({ widgets: [instance] }, widgets);
    expect(shown.equals(await pictureOf({ widgets: [expected] }))).toBe(true);
  });

  testWithSimulator(`LVGL ${major}: a state may have another background, or none`, async () => {
    const checkedBoxes = (...styles: readonly StyleChange[][]): Partial<Screen> => {
      const widgets = styles.map((styleChanges, index) =>
        aWidget('lv_obj', { id: `w${index}`, ...placeOf(index), styleChanges }),
      );
      const actions = widgets.map(({ id }): EventAction => ({
        id,
        type: 'widget-action',
        widgetOperation: 'check',
        targetWidgetId: id,
      }));
      return { widgets, events: [{ id: 'e', code: 'LV_EVENT_SCREEN_LOADED', actions }] };
    };
    const changed = checkedBoxes(
      [...flag('TILE'), ...flag('CENTER', 'checked')],
      [...flag('TILE'), noFlag('checked')],
    );
    const expected = checkedBoxes(flag('CENTER'), []);
    expect((await pictureOf(changed)).equals(await pictureOf(expected))).toBe(true);
  });
}

function placeOf(index: number) {
  return { x: (index % 5) * 96, y: Math.floor(index / 5) * 100, w: 90, h: 90 };
}
