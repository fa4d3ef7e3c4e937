import { expect, test } from 'vitest';
import { defaultMeterScale, withoutMeterScales } from './meter-parts.ts';

test('a scale takes its indicators along, and the others keep their own scales', () => {
  const scales = [0, 1, 2].map((min) => ({ ...defaultMeterScale, min }));
  const needles = [1, 0, 2, 0].map((scaleIndex) => ({
    kind: 'needle_line' as const,
    scaleIndex,
    value: scaleIndex,
  }));
  const left = withoutMeterScales({ meterScales: scales, meterIndicators: needles }, 0);
  expect(left.meterScales.map(({ min }) => min)).toEqual([1, 2]);
  expect(left.meterIndicators.map(({ scaleIndex, value }) => [scaleIndex, value])).toEqual([
    [0, 1],
    [1, 2],
  ]);
});
