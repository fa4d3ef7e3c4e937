/*
 * Checks where `layoutChart` puts points and bars, and which ticks `chartTicks` derives from such
 * a layout. Each case changes a few fields of one base chart, so the expected pixels can be worked
 * out from its room of 200 by 100 at 10, 10.
 */
import { expect, test } from 'vitest';
import { type ChartSpec, layoutChart } from './chart-layout.ts';
import { chartTicks } from './chart-ticks.ts';

const series = (valuesText: string, fields = {}) => ({
  name: 's',
  color: '#ff0000',
  valuesText,
  ...fields,
});

/**
 * The text `x` is no number and takes up no place, which leaves three points 100 px apart. The
 * default range is 0 to 100, so one unit is one pixel of height, counted up from y 110.
 */
const aChart = (fields: Partial<ChartSpec>): ChartSpec => ({
  w: 220,
  h: 120,
  type: 'LINE',
  series: [series('0, 50, x, 100')],
  axes: [],
  pointCount: 0,
  room: { x: 10, y: 10, w: 200, h: 100 },
  zoom: { x: 256, y: 256 },
  gaps: { points: 0, bars: 0 },
  ...fields,
});

const point = (x: number, y: number) => ({ x, y });

// In the range from -10 to 10, the value 5 is 15 of 20 units up: 75 px above 110 is 35. Zoom 512
// doubles the plot to 400 px, so the last point stands at 410, beyond the widget.
test.each<[string, Partial<ChartSpec>, object]>([
  ['over the whole width', {}, [point(10, 110), point(110, 60), point(210, 10)]],
  ['with room for more', { pointCount: 5 }, [point(10, 110), point(60, 60), point(110, 10)]],
  [
    'at their x values',
    { type: 'SCATTER', series: [series('0,100', { xValuesText: '25,900' })] },
    [point(60, 110), point(210, 10)],
  ],
  [
    'in the range of their axis',
    {
      series: [series('0,5', { axis: 'right' })],
      axes: [{ axis: 'right', rangeMin: -10, rangeMax: 10 }],
    },
    [point(10, 60), point(210, 35)],
  ],
  [
    'no further than the range reaches, in LVGL 9',
    { keepsToRange: true, series: [series('-50,150')] },
    [point(10, 110), point(210, 10)],
  ],
  [
    'twice as far',
    { zoom: { x: 512, y: 256 }, series: [series('0,0')] },
    [point(10, 110), point(410, 110)],
  ],
])('a chart puts its points %s', (_, fields, points) => {
  expect(layoutChart(aChart(fields)).points).toEqual([points]);
});

test('the bars of one point stand beside each other, with a gap to those of the next', () => {
  // Two points with a gap of 20 leave blocks of (200 - 20) / 2 = 90, and two bars with a gap of 10
  // leave (90 - 10) / 2 = 40 each. The second series therefore starts 50 further right.
  const bars = { type: 'BAR', series: [series('50,50'), series('100,100')] };
  const layout = layoutChart(aChart({ ...bars, gaps: { points: 20, bars: 10 } }));
  expect(layout).toMatchObject({ barWidth: 40, blockWidth: 90 });
  expect(layout.points).toEqual([
    [point(10, 60), point(120, 60)],
    [point(60, 10), point(170, 10)],
  ]);
});

test('ticks point away from the chart, and the long ones have a number', () => {
  const axis = { axis: 'left', majorCount: 2, minorCount: 2, majorLen: 8, minorLen: 3 } as const;
  const ticksOf = (fields: object) => {
    const spec = aChart({ axes: [{ ...axis, ...fields }] });
    const gaps = { left: 2, right: 2, top: 2, bottom: 2 };
    const style = { lineWidth: 1, lineHeight: 16, gaps };
    return spec.axes.flatMap((item) => chartTicks(item, spec, layoutChart(spec), style));
  };
  // The last tick is at 109, the last pixel row of the room. Labels start 8 above their tick, half
  // the line height, and end 2 beyond its tip, the left gap.
  expect(ticksOf({ enableTick: true, enableLabel: true })).toEqual([
    { x1: -1, y1: 10, x2: -9, y2: 10, label: { text: '100', x: -11, top: 2, anchor: 'end' } },
    { x1: -1, y1: 59, x2: -4, y2: 59, label: undefined },
    { x1: -1, y1: 109, x2: -9, y2: 109, label: { text: '0', x: -11, top: 101, anchor: 'end' } },
  ]);
  expect(ticksOf({ enableTick: false, enableLabel: true })).toEqual([]);
});
