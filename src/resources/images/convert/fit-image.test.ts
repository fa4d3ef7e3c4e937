/*
 * Checks turning, centring, tiling and scaling on tiny images written as rows of letters, so that
 * a wrong place shows as a wrong letter. Scaling is compared by exact pixel words instead, since
 * it mixes colours.
 */
import { expect, test } from 'vitest';
import { type DecodedImage, imageOfWords, opaque, pixelWords } from '../decoded-image.ts';
import { composeCenteredImage, composeTiledImage, rotateDecodedImage } from './arrange-image.ts';
import { scaleDecodedImage } from './scale-image.ts';

/** Rows of letters, one a pixel; a dot is transparent. */
function picture(...rows: readonly string[]): DecodedImage {
  const words = [...rows.join('')].map((letter) => (letter === '.' ? 0 : letter.charCodeAt(0)));
  return imageOfWords(rows[0]?.length ?? 0, rows.length, Uint32Array.from(words));
}

/**
 * Unequal sides and six different letters, so that a swapped side or a mirrored row can't pass.
 */
const flag = picture('abc', 'def');

test.each<[string, DecodedImage, DecodedImage]>([
  ['turned by 90 degrees', rotateDecodedImage(flag, 90), picture('da', 'eb', 'fc')],
  ['turned by 180 degrees', rotateDecodedImage(flag, 180), picture('fed', 'cba')],
  ['turned by 270 degrees', rotateDecodedImage(flag, 270), picture('cf', 'be', 'ad')],
  [
    'centred in a larger box',
    composeCenteredImage(flag, 4, 4),
    picture('....', 'abc.', 'def.', '....'),
  ],
  ['centred in a smaller box', composeCenteredImage(picture('abcde'), 2, 1), picture('cd')],
  ['repeated', composeTiledImage(flag, 5, 3), picture('abcab', 'defde', 'abcab')],
])('an image %s', (_name, actual, expected) => {
  expect(actual).toEqual(expected);
});

// The same object has to come back, not an equal copy.
test('a box without a size, or of the same size, leaves the image as it is', () => {
  for (const fit of [composeCenteredImage, composeTiledImage, scaleDecodedImage]) {
    expect(fit(flag, 0, 10)).toBe(flag);
    expect(fit(flag, 3, 2)).toBe(flag);
  }
});

test('the colour of invisible pixels does not show in a scaled image', () => {
  // The new pixels lie at 0, 0.25, 0.75 and 1 between the two, which gives alpha 255, 191, 64 and
  // 0. Blue stays 200 wherever something is visible.
  const edge = imageOfWords(2, 1, Uint32Array.of(0xff0000c8, 0x00ff00ff));
  expect([...pixelWords(scaleDecodedImage(edge, 4, 1).pixels)]).toEqual([
    0xff0000c8, 0xbf0000c8, 0x400000c8, 0,
  ]);
});

test('a large image keeps its fine lines when it becomes small', () => {
  // Every eighth column is white, and so is an eighth of each new pixel.
  const lines = Array.from({ length: 64 * 3 }, (_, at) => (at % 8 ? opaque : 0xffffffff));
  // Halving takes the width from 64 to 4, and white goes 255, 128, 64, 32, which is 0x20.
  const image = imageOfWords(64, 3, Uint32Array.from(lines));
  const grey = 0xff202020;
  expect([...pixelWords(scaleDecodedImage(image, 4, 1).pixels)]).toEqual([grey, grey, grey, grey]);
});
