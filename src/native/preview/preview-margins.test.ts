/*
 * Checks how wide the bands around the display get, including the cap on the frame's size.
 */
import { expect, test } from 'vitest';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { noMargins, previewMarginsFor } from './preview-margins.ts';

// The first button ends at 710 + 100 = 810, which is 10 too far. With 48 added that is 58, rounded
// up to 128. In the second, 90 + 48 = 138 gives 256.
test.each([
  ['10 px on the right', 800, 480, { x: 710 }, { right: 128 }],
  ['90 px on the right', 800, 480, { x: 790 }, { right: 256 }],
  // The frame would have more than 2.5 million pixels.
  [
    'a large display',
    1600,
    1200,
    { x: -10, y: -10, w: 1620, h: 1220 },
    { right: 128, bottom: 128 },
  ],
  ['a widget that got lost', 800, 480, { x: 10_000_000 }, { right: 4352 }],
])('there is room for what overhangs: %s', (_, width, height, box, expected) => {
  const project = aProject({
    display: { width, height, colorDepth: 32 },
    screens: [aScreen({ widgets: [aWidget('lv_btn', box)] })],
  });
  expect(previewMarginsFor(project)).toEqual({ ...noMargins, ...expected });
});
