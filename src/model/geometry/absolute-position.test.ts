/*
 * Checks the recursive sum of positions and content offsets on three nested widgets.
 */
import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import { absolutePosition } from './absolute-position.ts';

test('a position adds up over all ancestors, whatever page they lie on', () => {
  const leaf = aWidget('lv_label', { id: 'leaf', x: 1, y: 2 });
  const box = aWidget('lv_obj', { id: 'box', x: 10, y: 20, parentSlot: 2, children: [leaf] });
  const tabs = aWidget('lv_tabview', { id: 'tabs', x: 100, y: 200, children: [box] });
  const origin = { x: 1000, y: 1000 };
  const place = absolutePosition([tabs], 'leaf', 480, 'v8.3.11', undefined, origin);
  // x is 1000 + 100 + 10 + 1 plus content offsets 16 and 18; y is 1000 + 200 + 20 + 2 plus 66 and
  // 18.
  expect(place).toEqual({ x: 1145, y: 1306 });
  expect(absolutePosition([tabs], 'nobody', 480, 'v8.3.11')).toBeUndefined();
});
