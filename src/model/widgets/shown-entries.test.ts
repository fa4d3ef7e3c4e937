import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import { shownCells } from './shown-entries.ts';
import type { WidgetNode } from './widget-node.ts';

test.each<[Partial<WidgetNode>, string[][]]>([
  [
    { tableCells: [['a'], ['b', 'c', 'd'], ['e', 'f']] },
    [
      ['a', '', ''],
      ['b', 'c', 'd'],
      ['e', 'f', ''],
    ],
  ],
  [
    { properties: { cells: 'a, b\nc' } },
    [
      ['a', ' b'],
      ['c', ''],
    ],
  ],
  [
    {},
    [
      ['', ''],
      ['', ''],
    ],
  ],
])('a table with %j shows whole rows', (fields, cells) => {
  expect(shownCells(aWidget('lv_table', fields))).toEqual(cells);
});
