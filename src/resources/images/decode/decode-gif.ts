import { type DecodedImage, imageOfWords, maxPixels, opaque } from '../decoded-image.ts';
import { decodeGifLzw } from './gif-lzw.ts';
import { type GifFile, type GifFrame, joinBlocks, readGif } from './read-gif.ts';

export interface DecodedGif {
  readonly width: number;
  readonly height: number;
  /** The whole picture as it is after each frame. */
  readonly frames: readonly DecodedImage[];
  /** One a frame, in hundredths of a second. */
  readonly delays: readonly number[];
  /** 0 is endless; absent when the file doesn't say. */
  readonly loopCount?: number;
}

/** Nothing for a file that holds no frame, or more than fit into memory. */
export function decodeGif(bytes: Uint8Array): DecodedGif | undefined {
  const gif = readGif(bytes);
  if (!gif || !fitsMemory(gif)) return undefined;
  const frames = [...drawFrames(bytes, gif)];
  if (frames.length === 0) return undefined;
  const { width, height, loopCount } = gif;
  const delays = gif.frames.slice(0, frames.length).map(({ delay }) => delay);
  return { width, height, frames, delays, loopCount };
}

export function gifFirstFrame(bytes: Uint8Array): DecodedImage | undefined {
  const gif = readGif(bytes);
  const first = gif && { ...gif, frames: gif.frames.slice(0, 1) };
  if (!first || !fitsMemory(first)) return undefined;
  return drawFrames(bytes, first).next().value ?? undefined;
}

const maxGifBytes = 512 * 1024 ** 2;

function fitsMemory({ width, height, frames }: GifFile): boolean {
  return (
    width * height <= maxPixels &&
    frames.length * width * height * 4 <= maxGifBytes &&
    frames.every((frame) => frame.width * frame.height <= maxPixels)
  );
}

function* drawFrames(bytes: Uint8Array, { width, height, frames }: GifFile) {
  let screen = new Uint32Array(width * height);
  for (const frame of frames) {
    const data = joinBlocks(bytes, frame.dataStart);
    const indices = decodeGifLzw(data, frame.minimumCodeSize, frame.width * frame.height);
    if (!indices) return;
    const before = frame.disposal === 3 ? screen.slice() : undefined;
    const colors = colorWords(frame);
    forEachPixel(frame, width, height, (index, place) => {
      const color = colors[indices[index] ?? 0];
      if (color !== undefined) screen[place] = color;
    });
    yield imageOfWords(width, height, screen.slice());

    if (frame.disposal === 2) forEachPixel(frame, width, height, (_, place) => (screen[place] = 0));
    screen = before ?? screen;
  }
}

/** The transparent one is left out. */
function colorWords({ colors, transparentIndex }: GifFrame): readonly (number | undefined)[] {
  return Array.from({ length: Math.floor(colors.length / 3) }, (_, index) => {
    if (index === transparentIndex) return undefined;
    const [red = 0, green = 0, blue = 0] = colors.subarray(index * 3, index * 3 + 3);
    return (opaque | (red << 16) | (green << 8) | blue) >>> 0;
  });
}

/** Calls with the number of each pixel of the frame, as stored, and its place on the screen. */
function forEachPixel(
  frame: GifFrame,
  screenWidth: number,
  screenHeight: number,
  visit: (index: number, place: number) => void,
): void {
  const { left, top, width } = frame;
  const visibleWidth = Math.min(width, screenWidth - left);
  storedRows(frame).forEach((row, storedRow) => {
    if (top + row >= screenHeight) return;
    for (let x = 0; x < visibleWidth; x++) {
      visit(storedRow * width + x, (top + row) * screenWidth + left + x);
    }
  });
}

/** An interlaced frame begins with every eighth row. */
function storedRows({ height, isInterlaced }: GifFrame): readonly number[] {
  const passes = isInterlaced ? interlacedPasses : [{ first: 0, step: 1 }];
  return passes.flatMap(({ first, step }) =>
    Array.from({ length: Math.ceil((height - first) / step) }, (_, i) => first + i * step),
  );
}

const interlacedPasses = [
  { first: 0, step: 8 },
  { first: 4, step: 8 },
  { first: 2, step: 4 },
  { first: 1, step: 2 },
];
