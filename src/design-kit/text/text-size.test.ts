import { expect, test } from 'vitest';
import { typeScale } from '../metrics.ts';
import { countLines, estimateTextWidth, measureText } from './text-size.ts';

test('a text takes its place on the grid', () => {
  const regular = {
    sizes: typeScale(480),
    letterWidths: { Display: 1, Title: 1, Body: 1, Caption: 1 },
  };
  expect(estimateTextWidth('Ag', 16)).toBeCloseTo(19.68);
  expect(measureText(regular, 'Ag', 'Body')).toEqual({ w: 24, h: 24 });
  expect(measureText(regular, '12:34', 'Display')).toEqual({ w: 148, h: 64 });
});

test('wide letters get the room that they have in the font', () => {
  // By the kinds of their letters these would be cut: an m is nearly as wide as the font is high.
  expect(estimateTextWidth('mmmm', 20)).toBe(4 * 19);
  expect(estimateTextWidth('iiii', 20)).toBe(44);
  expect(estimateTextWidth('删除？', 20)).toBe(60);
});

test('lines break between words, between Chinese characters, and in words that fill a line', () => {
  const lines = (text: string, width: number) => countLines(text, { fontSize: 16, width });
  expect([lines('', 100), lines('one\ntwo', 100), lines('one two three', 60)]).toEqual([1, 2, 3]);
  expect(lines('温度已达到设定值', 64)).toBe(2);
  // By its width alone this would need two.
  expect(lines('Geräteinstellungen zurücksetzen und bestätigen', 220)).toBe(3);
  // The commas have room, but LVGL takes them to the next line with the sign behind them.
  expect(lines('请确认设备已连接电源，整个过程大约需要五分钟。', 180)).toBe(3);
  expect(lines('Donaudampfschifffahrt', 64)).toBe(4);
  expect(countLines('Donaudampfschifffahrt', { fontSize: 16, width: 64, isExact: true })).toBe(3);
  // Hours, if the whole rest were measured for each line.
  expect(lines('a'.repeat(2_000_000), 100)).toBe(181_819);
  // Or if a line were measured anew for each word.
  expect(lines('a '.repeat(1_000_000), 1_000_000)).toBe(14);
});
