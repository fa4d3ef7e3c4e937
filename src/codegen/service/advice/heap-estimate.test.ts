import { expect, test } from 'vitest';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { estimateScreenHeap, estimateWidgetHeap } from './heap-estimate.ts';

const change = (part: string, state: string) => ({ property: 'bg_opa', part, state, value: 255 });

test.each<[bytes: number, what: string, widget: WidgetNode]>([
  [100, 'a plain button', aWidget('lv_btn')],
  [160, 'a type without a cost of its own', aWidget('lv_scale')],
  [
    100 + 4 + 7 + 4,
    'texts by their bytes; what is off or empty is free',
    aWidget('lv_btn', { properties: { text: '中文', value: 0, checked: false, src: '' } }),
  ],
  [
    100 + 3 * 8 + 2 * 40 + 16,
    'styles and events',
    aWidget('lv_btn', {
      styleChanges: [
        change('main', 'default'),
        change('main', 'default'),
        change('main', 'pressed'),
      ],
      events: [{ id: 'e', code: '', actions: [] }],
    }),
  ],
  [
    180 + 2 * (2 + 16) + (260 + 2 + 3) + (40 + 2 * 4) + 8,
    'lists',
    aWidget('lv_btnmatrix', {
      btnMatrixMap: [['a'], ['b']],
      tabPages: [{ id: 't', name: 'a', content: 'bc' }],
      chartSeries: [{ name: 's', color: '', valuesText: '1, ,2,' }],
      linePoints: [{ x: 0, y: 0 }],
    }),
  ],
  [300, 'children', aWidget('lv_btn', { children: [aWidget('lv_btn'), aWidget('lv_btn')] })],
])('a widget takes %i bytes: %s', (bytes, _, widget) => {
  expect(estimateWidgetHeap(widget)).toBe(bytes);
});

/** Buttons that fill a screen up to this size. */
const screenOf = (kb: number) =>
  aScreen({
    name: `${kb}`,
    widgets: Array.from({ length: Math.floor((kb * 1024 - 280) / 100) }, () => aWidget('lv_btn')),
  });
const screens = [10, 30, 20, 5].map(screenOf);
const namesOf = (warning: ReturnType<typeof estimateScreenHeap>) =>
  warning?.screens.map(({ screenName, estimatedKb }) => `${screenName}: ${estimatedKb}`);

test('the screens that exist at the same time count', () => {
  const resource = estimateScreenHeap(aProject({ screens }), 50);
  expect(resource).toMatchObject({ requiredKb: 50, budgetKb: 50, strategy: 'resource' });
  expect(namesOf(resource)).toEqual(['30: 30', '20: 20']);

  const settings = { generationStrategy: 'performance' } as const;
  const performance = estimateScreenHeap(aProject({ screens, settings }), 50);
  expect(performance).toMatchObject({ requiredKb: 65, strategy: 'performance' });
  expect(namesOf(performance)).toEqual(['30: 30', '20: 20', '10: 10', '5: 5']);
});

test('the warning comes at four fifths of the memory, which LVGL 9 reaches earlier', () => {
  const project = aProject({ screens: [screenOf(28)] });
  expect(estimateScreenHeap(project, 35)?.requiredKb).toBe(28);
  expect(estimateScreenHeap(project, 36)).toBeUndefined();
  expect(estimateScreenHeap({ ...project, lvglVersion: 'v9.6.0' }, 36)?.requiredKb).toBe(34);
});
