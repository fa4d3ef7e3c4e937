/*
 * Checks the two steps that decide which widgets may be drawn later. shownPart turns a view into a
 * box in display pixels, and widgetsOutOfView walks a scene against such a box.
 */
import { expect, test } from 'vitest';
import { anEditor } from '../../testing/an-editor.ts';
import { aWidget } from '../../testing/records.ts';
import { buildScene } from './canvas-scene.ts';
import { shownPart, widgetsOutOfView } from './out-of-view.ts';

const display = { w: 480, h: 320 };
const area = { w: 800, h: 600 };

test('the display is always shown, and around it what the canvas area has room for', () => {
  expect(shownPart({ scale: 1, ox: 0, oy: 0 }, area, display)).toEqual({
    x: -160,
    y: -140,
    w: 800,
    h: 600,
  });
  // The area alone would show x 40 to 440 and y -70 to 230, as (240 + 240 - 400) / 2 is 40. Joined
  // with the whole display, this grows to x 0 to 480 and y -70 to 320.
  expect(shownPart({ scale: 2, ox: -240, oy: 0 }, area, display)).toEqual({
    x: 0,
    y: -70,
    w: 480,
    h: 390,
  });
});

test('only what cannot be seen may be drawn later', () => {
  const far = { y: 2000, w: 50, h: 50 };
  const widgets = [
    aWidget('lv_btn', { id: 'shown', w: 50, h: 50 }),
    aWidget('lv_btn', { id: 'its shadow may be seen', y: 400, w: 50, h: 50 }),
    aWidget('lv_btn', { id: 'far', ...far }),
    aWidget('lv_btn', {
      id: 'brought back by its style',
      ...far,
      styleChanges: [{ property: 'translate_y', part: 'main', state: 'default', value: -2000 }],
    }),
    aWidget('lv_obj', {
      id: 'list',
      w: 100,
      h: 200,
      children: [
        aWidget('lv_btn', { id: 'first row', h: 40 }),
        aWidget('lv_btn', { id: 'last row', y: 900, h: 40 }),
      ],
    }),
    aWidget('lv_obj', {
      id: 'overflowing',
      h: 10,
      flags: ['overflow_visible'],
      children: [aWidget('lv_btn', { id: 'below it', y: 900 })],
    }),
  ];
  const scene = buildScene(anEditor({ widgets }).state);
  const outside = widgetsOutOfView(scene, { x: 0, y: 0, ...display });
  // The shadow case starts at 400, which a reach of 200 brings up to 200, inside the 320 of the
  // display. The last row only reaches up to about 700, past what its list leaves open. Translated
  // widgets and those with visible overflow are skipped and leave no opening, so their children
  // are never listed either.
  expect([...outside]).toEqual(['far', 'last row']);
});
