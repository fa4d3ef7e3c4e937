/*
 * Builds small GIF files in memory, with a packer of its own for the LZW data, and compares what
 * the decoder makes of them. Frames go in as rows of letters and decoded screens come back the
 * same way. The cases cover drawing over earlier frames, files cut short, delays and loops, a full
 * code table and a limit on size.
 */
import { expect, test } from 'vitest';
import { type DecodedImage, pixelWords } from '../decoded-image.ts';
import { decodeGif, gifFirstFrame } from './decode-gif.ts';
import { decodeGifLzw } from './gif-lzw.ts';

/**
 * The place of a letter is its index in the colour table, so this and the list of colours must
 * keep the same order.
 */
const letters = 'KRGB';
const colors = [0xff000000, 0xffff0000, 0xff00ff00, 0xff0000ff];

interface FrameOptions {
  readonly left?: number;
  readonly top?: number;
  readonly disposal?: number;
  readonly transparent?: string;
  readonly delay?: number;
  readonly isInterlaced?: boolean;
}

/**
 * GIF stores its numbers with the low byte first.
 */
const uint16 = (...values: number[]) => values.flatMap((value) => [value & 255, value >> 8]);

/** A screen of 4 x 3 pixels with a black, a red, a green and a blue one to choose from. */
function aGif(...blocks: readonly (readonly number[])[]): Uint8Array {
  // The table holds red, green and blue, without alpha. The 0x81 below announces it with four
  // entries.
  const table = colors.flatMap((color) => [(color >> 16) & 255, (color >> 8) & 255, color & 255]);
  return Uint8Array.from([
    ...Buffer.from('GIF89a'),
    ...[...uint16(4, 3), 0x81, 0, 0],
    ...[...table, ...blocks.flat()],
    0x3b,
  ]);
}

/** A frame of rows such as "RRG". */
function aFrame(rows: readonly string[], options: FrameOptions = {}): readonly number[] {
  // A frame without options covers the screen from the top left corner and leaves its picture
  // standing.
  const { left = 0, top = 0, disposal = 0, transparent = '', delay = 0, isInterlaced } = options;
  const indices = [...rows.join('')].map((letter) => letters.indexOf(letter));
  const data = packGifLzw(indices, 2);
  // A control block with disposal, transparency and delay comes first, then the place and size,
  // then the data. The data goes into a single block whose length is one byte, so it must stay
  // below 256 bytes.
  return [
    ...[0x21, 0xf9, 4, (disposal << 2) | (transparent ? 1 : 0), ...uint16(delay)],
    ...[Math.max(0, letters.indexOf(transparent)), 0],
    ...[0x2c, ...uint16(left, top, rows[0]?.length ?? 0, rows.length), isInterlaced ? 0x40 : 0],
    ...[2, data.length, ...data, 0],
  ];
}

/** Goes on with a full table, instead of beginning a new one as most programs do. */
function packGifLzw(indices: readonly number[], codeSize: number): readonly number[] {
  const clear = 1 << codeSize;
  const table = new Map(Array.from({ length: clear }, (_, index) => [String(index), index]));
  const codes: string[] = [];
  let width = codeSize + 1;
  // With a code size of 2, codes 0 to 3 are the colours, 4 clears the table and 5 ends the data,
  // so 6 is the first free one.
  let next = clear + 2;
  const write = (code = 0) => {
    codes.push(code.toString(2).padStart(width, '0'));
  };
  write(clear);
  let known = '';
  for (const index of indices) {
    const longer = known === '' ? String(index) : `${known},${index}`;
    if (table.has(longer)) {
      known = longer;
      continue;
    }
    write(table.get(known));
    if (next < 4096) table.set(longer, next++);
    // The reader enters each string one code later than this writer. So the width grows only when
    // next has passed the limit: from 3 to 4 bits at 9, not at 8.
    if (next > 1 << width && width < 12) width++;
    known = String(index);
  }
  write(table.get(known));
  write(clear + 1);
  // The first code belongs in the lowest bits of the first byte, so everything is joined backwards
  // and the bytes are turned round at the end. A single R gives the codes 100, 001 and 101, joined
  // as 101001100, which become the bytes 0x4c and 0x01.
  const bits = codes.reverse().join('');
  const padded = bits.padStart(Math.ceil(bits.length / 8) * 8, '0');
  return (padded.match(/.{8}/g) ?? []).map((byte) => parseInt(byte, 2)).reverse();
}

/** Rows such as "RR.G", where a dot is transparent. */
function rowsOf({ width, pixels }: DecodedImage): readonly string[] {
  // Any word that isn't one of the four colours shows as a dot too.
  const picture = Array.from(pixelWords(pixels), (word) => letters[colors.indexOf(word)] ?? '.');
  return picture.join('').match(new RegExp(`.{${width}}`, 'g')) ?? [];
}

// Each expected frame is the whole screen, not just the part that the frame covers. Disposal shows
// only in the frame after the one that asks for it. Of three interlaced rows the last is stored
// before the middle one.
test.each<[string, readonly (readonly number[])[], readonly (readonly string[])[]]>([
  [
    'a frame is drawn over the one before, where it is not transparent',
    [aFrame(['RRRR', 'RRRR']), aFrame(['GKG'], { left: 1, top: 1, transparent: 'K' })],
    [
      ['RRRR', 'RRRR', '....'],
      ['RRRR', 'RGRG', '....'],
    ],
  ],
  [
    'the place of a frame is cleared when the file says so, and only on the screen',
    [aFrame(['RRRR']), aFrame(['GGG', 'GGG'], { left: 2, disposal: 2 }), aFrame(['B'])],
    [
      ['RRRR', '....', '....'],
      ['RRGG', '..GG', '....'],
      ['BR..', '....', '....'],
    ],
  ],
  [
    'what stood there before a frame comes back when the file says so',
    [aFrame(['RRRR']), aFrame(['GG'], { disposal: 3 }), aFrame(['B'], { left: 3 })],
    [
      ['RRRR', '....', '....'],
      ['GGRR', '....', '....'],
      ['RRRB', '....', '....'],
    ],
  ],
  [
    'the rows of an interlaced frame are put in order',
    [aFrame(['R', 'B', 'G'], { isInterlaced: true })],
    [['R...', 'G...', 'B...']],
  ],
])('%s', (_name, blocks, frames) => {
  expect(decodeGif(aGif(...blocks))?.frames.map(rowsOf)).toEqual(frames);
});

test('a file that breaks off, wherever it may be, keeps its whole frames', () => {
  const file = aGif(aFrame(['RRRR']), aFrame(['GGGG']));
  // Tries every length from 0 up to one byte short, where only the end mark is missing.
  const frameCounts = Array.from(file, (_, length) => {
    return decodeGif(file.subarray(0, length))?.frames.length ?? 0;
  });
  // Equal to its sorted copy means that a longer piece never gives fewer frames.
  expect(frameCounts).toEqual(frameCounts.toSorted());
  expect([...new Set(frameCounts)]).toEqual([0, 1, 2]);
});

test('delays and the number of repetitions are told as they stand in the file', () => {
  const loop = [0x21, 0xff, 11, ...Buffer.from('NETSCAPE2.0'), 3, 1, ...uint16(0), 0];
  // A delay of 300 needs both of its bytes.
  const frames = [aFrame(['R'], { delay: 7 }), aFrame(['G'], { delay: 300 })];
  expect(decodeGif(aGif(loop, ...frames))).toMatchObject({ delays: [7, 300], loopCount: 0 });
  expect(decodeGif(aGif(...frames))?.loopCount).toBeUndefined();
});

test('a full table of codes still decodes', () => {
  // A fixed seed gives the same indices in every run. They are the two highest of 31 bits, so 0 to
  // 3.
  let seed = 1;
  const indices = Uint8Array.from({ length: 50_000 }, () => {
    seed = (seed * 1103515245 + 12345) % 2 ** 31;
    return seed >> 29;
  });
  const data = Uint8Array.from(packGifLzw([...indices], 2));
  // Calls the LZW decoder directly, since this data is far too long for the single block that
  // aFrame writes.
  expect(decodeGifLzw(data, 2, indices.length)).toEqual(indices);
});

test('a picture that would not fit into memory is refused', () => {
  const file = aGif(...Array<readonly number[]>(129).fill(aFrame(['R'])));
  // Overwrites the screen size behind the six letters of the signature. The file stays small, but
  // 129 screens of this size would take 516 MiB at four bytes a pixel, while the first frame alone
  // takes 4.
  file.set(uint16(1024, 1024), 6);
  expect(decodeGif(file)).toBeUndefined();
  expect(gifFirstFrame(file)).toMatchObject({ width: 1024, height: 1024 });
});
