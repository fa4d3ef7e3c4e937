import { expect, test } from 'vitest';
import { boxBeside } from './beside-field.ts';

const page = { w: 1280, h: 800 };
const field = { x: 960, y: 600, w: 320, h: 32 };
const sizes = [
  { w: 680, h: 520 },
  { w: 500, h: 480 },
];
const place = (changed?: { x: number; y: number; w: number; h: number }) =>
  boxBeside(sizes, { page, field, changed });

test('a picker opens beside its field', () => {
  expect(place()).toEqual({ x: 272, y: 272, w: 680, h: 520 });
  expect(place({ x: 450, y: 180, w: 100, h: 40 })).toEqual({ x: 272, y: 272, w: 680, h: 520 });
});

test('it goes out of the way of what it changes', () => {
  const below = { x: 600, y: 540, w: 100, h: 40 };
  expect(place(below)).toEqual({ x: 272, y: 12, w: 680, h: 520 });
});

test('it is smaller where there is no other way to see what changes', () => {
  const middle = { x: 620, y: 320, w: 120, h: 40 };
  expect(place(middle)).toEqual({ x: 112, y: 312, w: 500, h: 480 });
});

test('what is too large for that stays in sight as far as possible', () => {
  const screen = { x: 430, y: 170, w: 480, h: 320 };
  expect(place(screen)).toEqual({ x: 8, y: 312, w: 500, h: 480 });
});
