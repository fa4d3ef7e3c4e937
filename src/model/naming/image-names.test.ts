/*
 * Checks C symbols made from image paths, and the renaming that keeps them distinct.
 */
import { expect, test } from 'vitest';
import { assignImageNames, toImageSymbolName } from './image-names.ts';

// "img_" and 240 letters exceed 180 characters. The hash with its "_" takes 9, which leaves 171:
// "img_" and 167 letters.
test.each([
  ['icons/Logo Big.PNG', 'img_logo_big'],
  ['icons\\img_icon.png', 'img_icon'],
  ['.png', 'img_image'],
  [`${'a'.repeat(240)}.png`, expect.stringMatching(/^img_a{167}_[0-9a-f]{8}$/)],
  ['图标.png', expect.stringMatching(/^img_image_[0-9a-f]{8}$/)],
])('the C symbol of %s is %s', (path, symbol) => {
  expect(toImageSymbolName(path)).toEqual(symbol);
});

test('images whose names would share a C symbol get names of their own', () => {
  const paths = ['b_a.png', 'b/a.png', 'a.png', 'a.jpg', 'a', 'a_png.png', 'a'];
  expect(Object.fromEntries(assignImageNames(paths))).toEqual({
    a: 'a',
    'a.jpg': 'a_jpg.jpg',
    'a.png': 'a_png_2.png',
    'a_png.png': 'a_png.png',
    'b/a.png': 'b_a.png',
    'b_a.png': 'b_a_png.png',
  });
});
