/*
 * Checks who is listed as a user of an image, across screens and components, with each result
 * flattened to "screen widget" strings.
 */
import { expect, test } from 'vitest';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { imageUsageMap } from './image-usage.ts';

test('an image is used where a widget, its styles, its events or its overrides name it', () => {
  const background = { property: 'bg_img_src', part: 'main', state: 'pressed', value: 'logo.png' };
  const actions = [{ id: 'a', type: 'set-style', styleChanges: [background] }] as const;
  // lv_img names logo.png in its source and in a style but may be listed once. The src of lv_btn
  // is ignored, since a button has no image property of that name; its event still makes it a
  // user.
  const widgets = [
    aWidget('lv_img', { properties: { src: 'logo.png' }, styleChanges: [background] }),
    aWidget('lv_btn', {
      properties: { src: 'ignored.png' },
      events: [{ id: 'e', code: '', actions }],
    }),
    aWidget('ui_component', { componentOverrides: { inner: { properties: { src: 'own.png' } } } }),
  ];
  const project = aProject({
    screens: [aScreen({ widgets })],
    components: [
      {
        id: 'card',
        name: 'Card',
        w: 9,
        h: 9,
        widgets: [aWidget('lv_gif', { properties: { src: 'turn.gif' } })],
      },
    ],
  });
  const users = [...imageUsageMap(project)].map(([path, entries]) => [
    path,
    entries.map(({ screenId, widgetId }) => `${screenId} ${widgetId}`),
  ]);
  // Widgets of a component are listed under "component:" and its id in place of a screen.
  expect(Object.fromEntries(users)).toEqual({
    'logo.png': ['screen lv_img', 'screen lv_btn'],
    'own.png': ['screen ui_component'],
    'turn.gif': ['component:card lv_gif'],
  });
});
