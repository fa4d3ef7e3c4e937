import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import type { WidgetProperties } from '../widgets/widget-node.ts';
import { childOriginOffset } from './child-origin.ts';

test.each<[type: string, properties: WidgetProperties, dx: number, dy: number]>([
  ['lv_obj', {}, 18, 18],
  ['lv_win', {}, 0, 40],
  ['lv_win', { header_height: 25 }, 0, 25],
  ['lv_tabview', {}, 0, 50],
  ['lv_tabview', { dir: 'TOP', tab_size: 30 }, 0, 30],
  ['lv_tabview', { dir: 'LEFT', tab_size: 0 }, 50, 0],
  ['lv_tabview', { dir: 'BOTTOM', tab_size: 30 }, 0, 0],
  // Border 2, and a sidebar of 30 % of the 396 pixels inside.
  ['lv_menu', {}, 120, 2],
])('the children of an %s with %o start at %i, %i', (type, properties, dx, dy) => {
  expect(childOriginOffset(aWidget(type, { w: 400, properties }), 480, 'v8.3.11')).toEqual({
    dx,
    dy,
  });
});
