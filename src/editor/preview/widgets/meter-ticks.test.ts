/*
 * Checks the geometry and the colours of meter ticks on the scale that a meter without any of its
 * own gets.
 */
import { expect, test } from 'vitest';
import { meterContents } from '../../../model/widgets/meter-contents.ts';
import type { MeterScale } from '../../../model/widgets/widget-lists.ts';
import { aWidget } from '../../../testing/records.ts';
import { meterTicks, meterValueToAngle } from './meter-ticks.ts';

const [scale] = meterContents(aWidget('lv_meter')).scales as [MeterScale];
const rim = { centre: { x: 50, y: 50 }, radius: 40 };

// The sixth tick has index 5 of 0 to 9, so its value is 100 * 5 / 9, cut to 55. The value 900
// stops at the scale's end, 405 degrees.
test('a meter without scales has ten ticks, of which the first and the sixth have a number', () => {
  const ticks = meterTicks(scale, [], rim);
  expect(ticks).toHaveLength(10);
  expect(ticks.flatMap(({ label }) => label?.text ?? [])).toEqual(['0', '55']);
  expect([0, 50, 900].map((value) => meterValueToAngle(scale, value))).toEqual([135, 270, 405]);
});

test('scale lines colour the ticks of their range, from one colour to the other', () => {
  const lines = {
    kind: 'scale_lines',
    scaleIndex: 0,
    startValue: 0,
    endValue: 50,
    color: '#ff0000',
    secondaryColor: '#0000ff',
    widthMod: 3,
    localGrad: true,
  } as const;
  // Five ticks stand at 0, 25, 50, 75 and 100. The range includes its end, so three are coloured
  // and widened from 2 to 5; the one at 25 is halfway between red and blue.
  const coarse = { ...scale, ticksCount: 5, majorEnabled: false };
  expect(meterTicks(coarse, [lines], rim).map(({ color, width }) => `${color} ${width}`)).toEqual([
    '#FF0000 5',
    '#80007F 5',
    '#0000FF 5',
    '#808080 2',
    '#808080 2',
  ]);
});
