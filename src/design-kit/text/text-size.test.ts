import { expect, test } from 'vitest';
import { createDesignContext } from '../metrics.ts';
import { designThemes } from '../themes.ts';
import { countLines, estimateTextWidth, measureText, widthInFont } from './text-size.ts';

const [theme] = designThemes;
if (!theme) throw new Error('no theme');

test('a new text takes its place on the grid, with room to spare', () => {
  const regular = createDesignContext(480, 272, theme);
  expect(estimateTextWidth('Ag', 16)).toBeCloseTo(19.68);
  expect(measureText(regular, 'Ag', 'Body')).toEqual({ w: 24, h: 24 });
  expect(measureText(regular, '12:34', 'Display')).toEqual({ w: 148, h: 64 });
  expect(estimateTextWidth('iiii', 20)).toBeCloseTo(44);
  // As usual letters these would be cut: an m is nearly as wide as the font is high.
  expect(estimateTextWidth('mmmm', 20)).toBe(4 * 19);
  // A symbol stays as it is.
  expect([measureText(regular, '\uF1EB', 'Body').w, widthInFont('\uF1EB', 16)]).toEqual([20, 20]);
});

test('letters of the own fonts are taken to be wide, but Chinese ones fill a square', () => {
  expect(widthInFont('Body 温度', 20, 'own.ttf')).toBeGreaterThan(widthInFont('Body 温度', 20));
  expect(widthInFont('温度', 20, 'own.ttf')).toBe(40);
});

test('lines are counted fast, however long a text is', () => {
  const lines = (text: string, width: number) => countLines(text, { fontSize: 16, width });
  expect([lines('', 100), lines('one\r\ntwo\n', 100), lines('温度已达到设定值', 64)]).toEqual([
    1, 3, 2,
  ]);
  // Hours, if the whole rest were measured for each line.
  expect(lines('a'.repeat(2_000_000), 100)).toBe(181_819);
  // Or if a line were measured anew for each word.
  expect(lines('a '.repeat(1_000_000), 1_000_000)).toBe(14);
});
