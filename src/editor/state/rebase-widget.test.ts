import { expect, test } from 'vitest';
import type { StyleChange, StyleValue } from '../../model/styles/style-change.ts';
import { aWidget } from '../../testing/records.ts';
import { rebaseWidget } from './rebase-widget.ts';

const style = (property: string, value: StyleValue): StyleChange => ({
  property,
  part: 'main',
  state: 'default',
  value,
});
const series = (name: string, color: string, valuesText = '1') => ({ name, color, valuesText });

test.each([
  [
    'the colour of a style',
    { styleChanges: [style('bg_color', 'white'), style('bg_grad_color', 'grey')] },
    { styleChanges: [style('bg_color', 'red'), style('bg_opa', 255)] },
    { styleChanges: [style('border_width', 7), style('bg_color', 'blue')], w: 50 },
    {
      styleChanges: [style('border_width', 7), style('bg_color', 'red'), style('bg_opa', 255)],
      w: 50,
    },
  ],
  [
    'the first style of all',
    {},
    { styleChanges: [style('bg_color', 'red')] },
    { styleChanges: [style('border_width', 7)] },
    { styleChanges: [style('border_width', 7), style('bg_color', 'red')] },
  ],
  [
    'an entry that has others before and behind it now',
    { chartSeries: [series('a', 'black')] },
    { chartSeries: [series('a', 'red')] },
    { chartSeries: [series('b', 'blue'), series('a', 'black'), series('c', 'green')] },
    { chartSeries: [series('b', 'blue'), series('a', 'red'), series('c', 'green')] },
  ],
  [
    'an entry that has other values now',
    { chartSeries: [series('a', 'black'), series('b', 'black')] },
    { chartSeries: [series('a', 'black'), series('b', 'red')] },
    { chartSeries: [series('a', 'black'), series('b', 'black', '2,3')] },
    { chartSeries: [series('a', 'black'), series('b', 'red', '2,3')] },
  ],
  [
    'an entry that is gone',
    { chartSeries: [series('a', 'black'), series('b', 'black')] },
    { chartSeries: [series('a', 'red'), series('b', 'black')] },
    { chartSeries: [series('b', 'black')] },
    { chartSeries: [series('b', 'black')] },
  ],
  [
    'a property',
    { properties: { color: 'black', size: 1 } },
    { properties: { color: 'red', size: 1 } },
    { properties: { color: 'black', size: 2 } },
    { properties: { color: 'red', size: 2 } },
  ],
])('%s changes, and later edits stay', (_, former, edit, present, expected) => {
  const type = 'lv_chart';
  // The edit replaces whole fields.
  const edited = aWidget(type, { ...present, ...edit });
  expect(rebaseWidget(aWidget(type, former), edited, aWidget(type, present))).toEqual(
    aWidget(type, expected),
  );
});
