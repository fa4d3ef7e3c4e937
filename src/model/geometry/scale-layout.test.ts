/*
 * Pins the pixel positions that layoutScale computes for round and straight scales, from one
 * shared set of style metrics and one default spec that the cases override. The expected numbers
 * are worked out by hand from those two, so changing a default shifts many of them.
 */
import { expect, test } from 'vitest';
import { layoutScale, type Line, type ScaleMode, type ScaleSpec } from './scale-layout.ts';

/**
 * The four paddings differ, so mixing up two sides changes a result. The content box fits a 200 x
 * 200 widget: 200 - 2 - 3 and two borders of 1 leave 193.
 */
const metrics = {
  content: { x: 3, y: 5, w: 193, h: 189 },
  borderWidth: 1,
  padLeft: 2,
  padRight: 3,
  padTop: 4,
  padBottom: 5,
  mainArcWidth: 4,
  mainLineWidth: 2,
  majorLength: 10,
  majorWidth: 2,
  minorLength: 5,
};

/**
 * The overrides are spread last, so they win over the defaults.
 */
const aScale = (fields: Partial<ScaleSpec>): ScaleSpec => ({
  mode: 'ROUND_INNER',
  width: 200,
  height: 200,
  totalTickCount: 11,
  majorTickEvery: 5,
  min: 0,
  max: 100,
  angleRange: 270,
  rotation: 135,
  labelShow: true,
  needleEnable: false,
  needleValue: 0,
  needleLength: -20,
  ...fields,
});

const line = (x1: number, y1: number, x2: number, y2: number): Line => ({ x1, y1, x2, y2 });

/** Sines and cosines leave traces far behind the decimal point. */
const rounded = <T extends object>(record: T | undefined) =>
  Object.fromEntries(
    Object.entries(record ?? {}).map(([key, value]) => [
      key,
      typeof value === 'number' ? Math.round(value * 1000) / 1000 : value,
    ]),
  );

test('the middle tick of a round scale points straight up, with its label inside or outside', () => {
  const inner = layoutScale(aScale({}), metrics);
  // The arc ignores the border: the smaller room is 200 - 4 - 5 = 191, its half is cut to 95, and
  // half the arc width of 4 leaves 93.
  expect(inner.arc).toEqual({ cx: 97, cy: 99, radius: 93, startDeg: 135, endDeg: 405 });
  // Here the radius is half of 189, cut to 94, and the line width of 2 puts the rim at 92. Tick 5
  // of 0 to 10 lies at 135 + 135 = 270 degrees, so it runs from 99 - 92 = 7 to 99 - 82 = 17.
  expect(rounded(inner.ticks[5])).toEqual({ ...line(97, 7, 97, 17), major: true, value: 50 });
  const label = { text: '50', anchor: 'middle', baseline: 'middle' };
  expect(rounded(inner.labels[1])).toEqual({ x: 97, y: 30, ...label });

  const outer = layoutScale(aScale({ mode: 'ROUND_OUTER' }), metrics);
  expect(rounded(outer.ticks[5])).toMatchObject(line(97, 7, 97, -3));
  expect(rounded(outer.labels[1])).toEqual({ x: 97, y: -20, ...label });
});

// Half the width is 100, so a length of -20 gives 80 and one of 150 is cut to 100. With max equal
// to min the value maps to the start of the range, which avoids a division by zero.
test.each([
  ['counted from the rim', { needleLength: -20, needleValue: 50 }, line(100, 100, 100, 20)],
  ['no longer than the scale', { needleLength: 150, needleValue: 50 }, line(100, 100, 100, 0)],
  ['at an end beyond the range', { rotation: 0, needleValue: 999 }, line(100, 100, 100, 20)],
  ['at the start without a range', { rotation: 90, max: 0 }, line(100, 100, 100, 180)],
])('a needle is %s', (_, fields, needle) => {
  const geometry = layoutScale(aScale({ needleEnable: true, ...fields }), metrics);
  expect(rounded(geometry.needle)).toEqual(needle);
});

test('a scale that is not square has no needle', () => {
  expect(layoutScale(aScale({ needleEnable: true, height: 190 }), metrics).needle).toBeUndefined();
});

test.each<[ScaleMode, base: Line, middleTick: Line, lastLabel: object]>([
  [
    'HORIZONTAL_BOTTOM',
    line(2, 6, 96, 6),
    line(49, 6, 49, 11),
    { x: 95, y: 16, anchor: 'middle', baseline: 'hanging' },
  ],
  [
    'HORIZONTAL_TOP',
    line(2, 54, 96, 54),
    line(49, 54, 49, 49),
    { x: 95, y: 44, anchor: 'middle', baseline: 'text-after-edge' },
  ],
  [
    'VERTICAL_LEFT',
    line(95, 4, 95, 54),
    line(95, 29, 90, 29),
    { x: 85, y: 5, anchor: 'end', baseline: 'middle' },
  ],
  [
    'VERTICAL_RIGHT',
    line(3, 4, 3, 54),
    line(3, 29, 8, 29),
    { x: 13, y: 5, anchor: 'start', baseline: 'middle' },
  ],
])('a %s scale has its line, ticks and labels on its side', (mode, base, middleTick, lastLabel) => {
  const spec = aScale({
    mode,
    width: 100,
    height: 60,
    totalTickCount: 3,
    majorTickEvery: 2,
    max: 51,
  });
  // Border and padding leave x from 3 to 96 and y from 5 to 54. The middle tick lies at 3 +
  // trunc(93 / 2) = 49 across, or at 53 - trunc(49 / 2) = 29 upright.
  const geometry = layoutScale(spec, metrics);
  expect(geometry).toMatchObject({ isRound: false, line: base });
  expect(geometry.ticks[1]).toEqual({ ...middleTick, major: false, value: 25 });
  expect(geometry.labels[1]).toEqual({ ...lastLabel, text: '51' });
});

test('without a major step there are ticks but no labels, and a single tick is none', () => {
  const { ticks, labels } = layoutScale(aScale({ majorTickEvery: 0 }), metrics);
  expect([ticks.length, labels.length]).toEqual([11, 0]);
  // One tick would make the last index 0, by which positions are divided.
  expect(layoutScale(aScale({ totalTickCount: 1 }), metrics).ticks).toEqual([]);
});
