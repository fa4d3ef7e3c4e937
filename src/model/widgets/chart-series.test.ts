/*
 * Checks how the comma-separated values of a series are counted, parsed and padded, and how x
 * values are made for series without them.
 */
import { expect, test } from 'vitest';
import {
  chartPointCount,
  chartSeriesValues,
  defaultChartValuesText,
  fillScatterXValues,
} from './chart-series.ts';

test('a chart has room for its longest series, and ten points when it has none', () => {
  expect([chartPointCount(undefined, 0), chartPointCount(3, 7), chartPointCount(9, 7)]).toEqual([
    10, 7, 9,
  ]);
});

test('what is no number is dropped, and the index stands in for missing values', () => {
  // 5 and -1.5 close up to places 0 and 1, then places 2 and 3 get their own index.
  expect(chartSeriesValues(' 5, x, ,-1.5', 4)).toEqual([5, -1.5, 2, 3]);
});

test('a chart that becomes a scatter chart gets x values over its whole range', () => {
  const series = { name: 'data_0', color: '#2196F3' };
  const filled = fillScatterXValues(
    [
      { ...series, valuesText: defaultChartValuesText },
      { ...series, valuesText: '7,8,9' },
      { ...series, valuesText: '7' },
      { ...series, valuesText: '7,8', xValuesText: '1,2' },
      { ...series, valuesText: '' },
    ],
    0,
    200,
  );
  // The default text gets new y values too. Other series are spread evenly: three values lie at 0,
  // 50 and 100 percent of 200, and a single one at the minimum.
  expect(filled.map((item) => [item.valuesText, item.xValuesText])).toEqual([
    ['20,35,28,55,42,68,50,75,60,88', '16,30,50,64,90,104,122,140,164,190'],
    ['7,8,9', '0,100,200'],
    ['7', '0'],
    ['7,8', '1,2'],
    ['', undefined],
  ]);
});
