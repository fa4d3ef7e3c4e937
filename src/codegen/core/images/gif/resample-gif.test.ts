import { expect, test } from 'vitest';
import { decodeGif } from '../../../../resources/images/decode/decode-gif.ts';
import {
  type DecodedImage,
  imageOfWords,
  pixelWords,
} from '../../../../resources/images/decoded-image.ts';
import { encodeGif } from './encode-gif.ts';
import { resampleFrameBox, resampleGif } from './resample-gif.ts';
import { buildSharedGifPalette } from './shared-gif-palette.ts';

const red = 0xffff0000;
const blue = 0xff0000ff;

const picture = (width: number, ...words: readonly number[]): DecodedImage =>
  imageOfWords(width, words.length / width, Uint32Array.from(words));

test('an animation comes out as it went in', () => {
  // Noise fills the table of codes again and again, a single colour makes the longest strings.
  let seed = 1;
  const noise = Uint8Array.from({ length: 10_000 }, () => {
    seed = (seed * 48271) % 0x7fffffff;
    return seed % 250;
  });
  const palette = Array.from({ length: 250 }, (_, index) => index * 0x10203);
  const frames = [noise, ...[0, 1, 2, 7, 255].map((length) => noise.slice().fill(9, length))];
  const size = { width: 100, height: 100 };
  const gif = decodeGif(encodeGif({ ...size, palette, frames, delays: [1, 300], loopCount: 5 }));

  expect(gif).toMatchObject({ ...size, delays: [1, 300, 0, 0, 0, 0], loopCount: 5 });
  const decoded = gif?.frames.map(({ pixels }) => Array.from(pixelWords(pixels)).join());
  const colors = palette.map((color) => 0xff000000 + color);
  expect(decoded).toEqual(
    frames.map((frame) => Array.from(frame, (index) => colors[index]).join()),
  );
});

test('a resampled animation keeps its transparency, its times and how often it is played', () => {
  const frames = [picture(4, red, red, 0, 0), picture(4, 0, 0, blue, blue)];
  const gif = encodeGif({
    width: 4,
    height: 1,
    delays: [10, 20],
    ...buildSharedGifPalette(frames),
  });
  const resampled = resampleGif(gif, { width: 2, height: 2 });
  expect(resampled && decodeGif(resampled)).toEqual({
    width: 2,
    height: 2,
    // The first one comes twice: LVGL needs it to get rid of its black ground.
    frames: [picture(2, red, 0, red, 0), picture(2, red, 0, red, 0), picture(2, 0, blue, 0, blue)],
    delays: [0, 10, 20],
    loopCount: undefined,
  });
  expect(resampleGif(gif.subarray(0, 12), { width: 2, height: 2 })).toBeUndefined();
});

test('pixels are averaged, and invisible ones have no colour', () => {
  const half = resampleFrameBox(picture(3, red, 0x000000ff, 0xff000000), { width: 1, height: 1 });
  expect(half).toEqual(picture(1, 0xaa800000));
});

test('of channels that differ alike, red is split first', () => {
  const colors = [0, 0xff00ff, 0xff0000, 0xff].flatMap((color) =>
    Array.from({ length: 64 }, (_, step) => 0xff000000 + color + step * 0x100),
  );
  const { palette } = buildSharedGifPalette([picture(256, ...colors, ...colors)]);
  expect(palette.findIndex((color) => color > 0xffff)).toBe(128);
});

test('a palette has at most 256 colours, one of them for transparency', () => {
  const many = Array.from({ length: 1000 }, (_, index) => 0xff000000 + index * 77);
  expect(buildSharedGifPalette([picture(1000, ...many)]).palette).toHaveLength(256);
  const { palette, transparentIndex, frames } = buildSharedGifPalette([picture(1001, ...many, 0)]);
  expect([palette.length, transparentIndex, frames[0]?.at(-1)]).toEqual([256, 255, 255]);
});
