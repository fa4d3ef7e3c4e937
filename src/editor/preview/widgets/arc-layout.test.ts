/*
 * Checks the angles that layoutArc works out for an arc from 135 to 405 degrees at value 50 of
 * 100, with each row changing only the fields it names.
 */
import { expect, test } from 'vitest';
import { type ArcValues, layoutArc } from './arc-layout.ts';

const anArc = (fields: Partial<ArcValues>) =>
  layoutArc({
    mode: 'NORMAL',
    min: 0,
    max: 100,
    value: 50,
    startAngle: 135,
    endAngle: 45,
    rotation: 0,
    ...fields,
  });

// In the row that starts at 322, the middle is 363 and value 75 fills up to 384, yet the knob
// stays at 363.
test.each<[Partial<ArcValues>, start: number, end: number, knob: number]>([
  [{}, 135, 270, 270],
  [{ rotation: 90 }, 225, 360, 360],
  [{ startAngle: 400, endAngle: 90, value: 100 }, 40, 90, 90],
  [{ mode: 'REVERSE', value: 100 }, 135, 405, 135],
  [{ mode: 'SYMMETRICAL', value: 25 }, 202, 270, 202],
  [{ mode: 'SYMMETRICAL', value: 75 }, 270, 337, 337],
  [{ mode: 'SYMMETRICAL', startAngle: 322, value: 75 }, 363, 384, 363],
  [{ value: -5 }, 135, 135, 135],
])('an arc with %j is filled from %i to %i degrees', (fields, start, end, knob) => {
  expect(anArc(fields)).toMatchObject({ indicator: { start, end }, knob });
});

test('the track of an arc runs clockwise, also past the right', () => {
  expect(anArc({}).track).toEqual({ start: 135, end: 405 });
});
