/*
 * Compares whole barcodes, quiet zones included, with known bars, then covers texts that give no
 * barcode and one that is costly to search.
 */
import { expect, test } from 'vitest';
import { encodeBarcodeText } from './code128.ts';

// The bars are what LVGL 9.6's own encoder gives for the same texts.
test.each([
  [
    'pairs of digits',
    '12345678',
    '1101001110010110011100100010110001110001011011000010100100011101101100011101011',
  ],
  [
    'capitals, without the blank',
    'AB C',
    '11010000100101000110001000101100010001000110110110011001100011101011',
  ],
  [
    'digits between letters',
    'a1234Z',
    '11010010000100101100001011101111010110011100100010110001110101111011101100010110111011101100011101011',
  ],
  [
    'a GS1 text',
    '[FNC1]01 95',
    '11010011100111101011101100110110010111101000100100111101100011101011',
  ],
])('a barcode of %s', (_, text, bars) => {
  const modules = encodeBarcodeText(text)?.map((isBar) => (isBar ? '1' : '0'));
  expect(modules?.join('')).toBe(`0000000000${bars}0000000000`);
});

test('a text that is empty or not ASCII has no barcode', () => {
  // Blanks are dropped first, so ' ' is as empty as ''. The é has code 233, and set B ends at 127.
  expect(['', ' ', 'café'].map(encodeBarcodeText)).toEqual([undefined, undefined, undefined]);
});

test('a long text of letters and digits in turn is encoded in time', () => {
  // Each '11' can be one pair or two single symbols, so the ways multiply over 60 repeats unless
  // longer ones to the same set and position are dropped.
  expect(encodeBarcodeText('11a'.repeat(60))).toBeDefined();
});
