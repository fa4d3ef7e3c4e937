/*
 * Checks how texts, macro values and colours are made fit for C, and that long input stays fast.
 */
import { expect, test } from 'vitest';
import { escapeCComment, toCHexColor, toCLine } from './c-text.ts';

test('a comment ends where it should', () => {
  expect(escapeCComment('a**/ b */ /* c')).toBe('a** / b * / / * c');
  // C joins lines before it looks for comments.
  expect(escapeCComment('a *\\\n/ b')).toBe('a *\\ / b');
});

// In C99, ??/ stands for a backslash, which at the end of a line would pull the next one into the
// macro.
test.each([
  [' 1 +\r\n  2 \\ ', '1 + 2'],
  ['3 ??/', '3'],
  ['4 /* four */ /* more', '4 /* four */ /* more */'],
  ['"http://*/*" // five /*', '"http://*/*" // five /*'],
])('the macro value %j leaves the next lines alone', (value, line) => {
  expect(toCLine(value)).toBe(line);
});

test('a very long text takes no time', () => {
  // Of the processor: other tests keep it busy.
  const start = process.cpuUsage();
  // The string is never closed, so a search that starts over at each of 50,000 repeats would show.
  for (const part of [' ', '\\', '\\"', '/* ']) toCLine(`"${part.repeat(50_000)}x`);
  expect(process.cpuUsage(start).user / 1000).toBeLessThan(1000);
});

// Bits above the lowest 24 are dropped, but a negative number becomes black and an unreadable text
// white.
test.each([
  ['#f80', '0xFF8800'],
  [' 0x12ab34 ', '0x12AB34'],
  ['#11223344', '0xFFFFFF'],
  ['red', '0xFFFFFF'],
  [0x1ff8800, '0xFF8800'],
  [-1, '0x000000'],
])('the colour %s is %s in C', (value, color) => {
  expect(toCHexColor(value)).toBe(color);
});
