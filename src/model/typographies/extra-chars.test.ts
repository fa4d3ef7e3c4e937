/*
 * Covers how fallback characters and wildcard ranges are read, how ranges are capped, and what
 * ends up in a typography's extra characters.
 */
import { expect, test } from 'vitest';
import {
  countLeftOutWildcards,
  expandWildcardRanges,
  parseFallbackChar,
  typographyExtraChars,
} from './extra-chars.ts';

test.each([
  [' ', { kind: 'none' }],
  ['A', { kind: 'char', char: 'A', codepoint: 0x41 }],
  ['😀', { kind: 'char', char: '😀', codepoint: 0x1f600 }],
  ['0x3F', { kind: 'char', char: '?', codepoint: 0x3f }],
  ['U+3f', { kind: 'char', char: '?', codepoint: 0x3f }],
  ['0x110000', { kind: 'invalid' }],
  ['AB', { kind: 'invalid' }],
])('the fallback character %j is read as %o', (text, expected) => {
  expect(parseFallbackChar(text)).toEqual(expected);
});

// 43-41 runs backwards and is dropped. Spaces separate pieces too, so "41 - 43" is two single
// characters with a lone dash between them, not a range.
test.each([
  ['U+41-U+43; 0x61', 'ABCa'],
  ['43-41, nonsense, 44', 'D'],
  ['41 - 43', 'AC'],
  ['10FFFF-110000, 110000-110010, FFFFFFFFFF, 45', '\u{10FFFF}E'],
])('the ranges %j stand for %j', (ranges, chars) => {
  expect(expandWildcardRanges(ranges)).toBe(chars);
});

test('ranges hold up to 8192 characters and are cut off after that', () => {
  // Repeats count towards the cap: 0-FFF twice fills all 8192 places, so 41 is the one left out.
  const sizes = ['0-1FFF', '0-2000', '0-FFF, 0-FFF, 41', '0-10FFFF'].map((ranges) => [
    expandWildcardRanges(ranges).length,
    countLeftOutWildcards(ranges),
  ]);
  expect(sizes).toEqual([
    [8192, 0],
    [8192, 1],
    [8192, 1],
    [8192, 0x110000 - 8192],
  ]);
});

test('a font also holds the wildcards of all languages and the fallback character, each once', () => {
  const variant = { fontFile: 'a.ttf', size: 14 };
  const typography = {
    id: 'Title',
    variants: [
      { ...variant, language: '', wildcardChars: 'cab', fallbackChar: '?' },
      { ...variant, language: 'de', wildcardRanges: '62-64', fallbackChar: '!' },
    ],
  };
  // The "!" of the German variant is missing since only the base variant's fallback counts, and
  // "?" sorts before the letters.
  expect(typographyExtraChars(typography)).toBe('?abcd');
});
