import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import { keepMeterSquare } from './meter-size.ts';

const meter = aWidget('lv_meter', { w: 100, h: 100 });

test.each([
  [{ w: 120 }, 120],
  [{ w: 120, h: 90 }, 120],
  [{ w: 95, h: 60 }, 60],
  [{ w: 110, h: 90 }, 110],
])('a meter of 100 x 100 that gets %o has sides of %i', (patch, side) => {
  expect(keepMeterSquare(meter, patch)).toEqual({ w: side, h: side });
});
