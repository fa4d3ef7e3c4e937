/*
 * Checks encodeQrCode from end to end: module by module for one tiny code, by checksum for larger
 * ones, then the growth into a given room and the refusal of a text that is too long.
 */
import { crc32 } from 'node:zlib';
import { expect, test } from 'vitest';
import { encodeQrCode } from './qr-code.ts';

test('a short text gives the smallest code', () => {
  const rows = encodeQrCode('a')?.map((row) => row.map((isDark) => (isDark ? '#' : '.')).join(''));
  expect(rows).toEqual([
    '#######.#..##.#######',
    '#.....#..##.#.#.....#',
    '#.###.#..#.##.#.###.#',
    '#.###.#.#.###.#.###.#',
    '#.###.#.......#.###.#',
    '#.....#..#.#..#.....#',
    '#######.#.#.#.#######',
    '..........#..........',
    '..#.###.#..#.#...#..#',
    '..##...#.#...#....##.',
    '.##.#.#.##.#....#...#',
    '#..#.#...##.#.#...#..',
    '##..#.#.##....#.#.#.#',
    '........#.#.##.#.#.##',
    '#######...#..###.####',
    '#.....#.####.#####...',
    '#.###.#.##....##.##.#',
    '#.###.#...#.###...##.',
    '#.###.#.#.##.#..#...#',
    '#.....#...#.###...##.',
    '#######.....###.#.###',
  ]);
});

// The checksums are those of the codes that LVGL's own encoder draws.
test.each([
  [21, 'x'.repeat(14), 4085945797],
  [25, 'x'.repeat(15), 2882105425],
  [41, 'x'.repeat(100), 1830814339],
  [25, '中文二维码', 785697048],
  [177, 'y'.repeat(2331), 673531190],
])('a code of %i modules is as LVGL draws it', (size, text, checksum) => {
  const rows = encodeQrCode(text);
  expect(rows).toHaveLength(size);
  // Each module becomes 1 or 0, row after row, so one wrong module is enough to change the
  // checksum.
  expect(crc32(rows?.flat().map(Number).join('') ?? '')).toBe(checksum);
});

test('a code can fill its room with more modules', () => {
  // In 104 px, 21 modules get 4 px each and leave 20 px over, enough for four more modules. In 105
  // px they fit exactly at 5 px, and the 15 px left of 120 are too few for four more.
  const sides = [104, 105, 120].map((room) => encodeQrCode('a', room)?.length);
  expect(sides).toEqual([25, 21, 21]);
});

test('a text that no code can hold gives none', () => {
  // One byte more than the 2331 above, which still fit the largest version at level M.
  expect(encodeQrCode('y'.repeat(2332))).toBeUndefined();
});
