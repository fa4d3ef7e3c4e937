export interface GifAnimation {
  readonly width: number;
  readonly height: number;
  /** One number a colour: 0xRRGGBB. */
  readonly palette: readonly number[];
  /** Each fills the whole picture, with the number of a colour for each pixel. */
  readonly frames: readonly Uint8Array[];
  /** One a frame, in hundredths of a second. */
  readonly delays: readonly number[];
  /** 0 is endless; absent: played once. */
  readonly loopCount?: number;
  readonly transparentIndex?: number;
}

/** The bytes of a GIF file. */
export function encodeGif(animation: GifAnimation): Uint8Array {
  const { width, height, palette, frames, delays, loopCount, transparentIndex } = animation;
  const colorBits = Math.max(1, Math.ceil(Math.log2(palette.length)));
  const colors = Buffer.alloc(3 * 2 ** colorBits);
  palette.forEach((color, index) => colors.writeUIntBE(color, index * 3, 3));
  const isTransparent = transparentIndex !== undefined;
  const background = transparentIndex ?? 0;
  // What is drawn over a transparent picture has to go before the next one.
  const control = isTransparent ? (2 << 2) | 1 : 1 << 2;

  return Buffer.concat([
    Buffer.from('GIF89a'),
    Uint8Array.of(...uint16(width), ...uint16(height), 0xf0 | (colorBits - 1), background, 0),
    colors,
    loopCount === undefined ? Buffer.alloc(0) : loopExtension(loopCount),
    ...frames.flatMap((indices, frame) => [
      Uint8Array.of(0x21, 0xf9, 4, control, ...uint16(delays[frame] ?? 0), background, 0),
      Uint8Array.of(0x2c, 0, 0, 0, 0, ...uint16(width), ...uint16(height), 0),
      Uint8Array.of(Math.max(2, colorBits)),
      ...inBlocks(encodeGifLzw(indices, Math.max(2, colorBits))),
    ]),
    Uint8Array.of(0x3b),
  ]);
}

const loopExtension = (count: number) =>
  Buffer.from([0x21, 0xff, 11, ...Buffer.from('NETSCAPE2.0'), 3, 1, ...uint16(count), 0]);

const uint16 = (value: number) => [value & 0xff, value >> 8];

const longestBlock = 255;

/** Data in the blocks of a GIF: each behind its length, and an empty one at the end. */
function inBlocks(data: Uint8Array): readonly Uint8Array[] {
  const blocks: Uint8Array[] = [];
  for (let start = 0; start < data.length; start += longestBlock) {
    const block = data.subarray(start, start + longestBlock);
    blocks.push(Uint8Array.of(block.length), block);
  }
  return [...blocks, Uint8Array.of(0)];
}

const longestCode = 12;

/** The indices of a picture, packed as GIF files have them. */
function encodeGifLzw(indices: Uint8Array, minimumCodeSize: number): Uint8Array {
  const clearCode = 1 << minimumCodeSize;
  const endCode = clearCode + 1;
  const { write, finish } = codeWriter();

  // Codes by the code of all but the last index, and that index.
  const table = new Map<number, number>();
  let codeSize = minimumCodeSize + 1;
  let nextCode = endCode + 1;
  write(clearCode, codeSize);

  /** The reader learns a string with each code, and then expects codes that have room for it. */
  const countString = () => {
    nextCode++;
    if (nextCode > 1 << codeSize && codeSize < longestCode) codeSize++;
  };

  let known: number | undefined;
  for (const index of indices) {
    const longer = known === undefined ? index : table.get((known << 8) | index);
    if (longer !== undefined) {
      known = longer;
      continue;
    }
    write(known ?? 0, codeSize);
    if (nextCode < 1 << longestCode) {
      table.set(((known ?? 0) << 8) | index, nextCode);
      countString();
    } else {
      write(clearCode, codeSize);
      table.clear();
      codeSize = minimumCodeSize + 1;
      nextCode = endCode + 1;
    }
    known = index;
  }
  if (known !== undefined) {
    write(known, codeSize);
    countString();
  }
  write(endCode, codeSize);
  return finish();
}

/** Codes lie across the bytes, the lowest bit first. */
function codeWriter() {
  const bytes: number[] = [];
  let bits = 0;
  let bitCount = 0;
  return {
    write(code: number, size: number): void {
      bits |= code << bitCount;
      bitCount += size;
      for (; bitCount >= 8; bitCount -= 8) {
        bytes.push(bits & 0xff);
        bits >>>= 8;
      }
    },
    finish(): Uint8Array {
      if (bitCount > 0) bytes.push(bits);
      return Uint8Array.from(bytes);
    },
  };
}
