const uint16 = (...values: number[]) => values.flatMap((value) => [value & 255, value >> 8]);

interface GifOptions {
  readonly width: number;
  readonly height: number;
  readonly isInterlaced?: boolean;
  /** Where the frame lies. */
  readonly top?: number;
  /** How many pixels stand between two codes that clear the table. */
  readonly clearAfter?: number;
}

/** A GIF of one frame in four colours, whose pixels are written one by one. */
export function aPlainGif({ width, height, isInterlaced, top = 0, clearAfter = 1 }: GifOptions) {
  const bits: number[] = [];
  const write = (code: number) => bits.push(code & 1, (code >> 1) & 1, code >> 2);
  for (let pixel = 0; pixel < width * height; pixel++) {
    if (pixel % clearAfter === 0) write(4);
    write(pixel % 4);
  }
  write(5);
  const data = Array.from({ length: Math.ceil(bits.length / 8) }, (_, byte) =>
    bits.slice(byte * 8, byte * 8 + 8).reduce((sum, bit, place) => sum + (bit << place), 0),
  );
  const blocks = Array.from({ length: Math.ceil(data.length / 255) }, (_, block) => {
    const bytes = data.slice(block * 255, block * 255 + 255);
    return [bytes.length, ...bytes];
  });
  return Uint8Array.from([
    ...Buffer.from('GIF89a'),
    ...[...uint16(width, height), 0x81, 0, 0, 0, 0, 0, 255, 0, 0, 0, 255, 0, 0, 0, 255],
    ...[0x2c, ...uint16(0, top, width, height), isInterlaced ? 0x40 : 0, 2],
    ...[...blocks.flat(), 0, 0x3b],
  ]);
}

const sound = aPlainGif({ width: 40, height: 20 });

/** Files that LVGL 8 would leave its memory for. Most programs show them. */
export const oddGifs = {
  'without its end.gif': sound.subarray(0, -1),
  'half.gif': sound.subarray(0, sound.length / 2),
  'interlaced 2.gif': aPlainGif({ width: 40, height: 2, isInterlaced: true }),
  'interlaced 4.gif': aPlainGif({ width: 40, height: 4, isInterlaced: true }),
  'uncompressed.gif': aPlainGif({ width: 40, height: 20, clearAfter: 2 }),
  'below.gif': aPlainGif({ width: 40, height: 20, top: 15 }),
};
