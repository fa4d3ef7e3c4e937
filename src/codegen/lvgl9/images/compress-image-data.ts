/** Compressed pixels with the head by which LVGL unpacks them. */
export function compressImageData(data: Uint8Array, blockSize: number): Uint8Array {
  const packed = rleCompress(data, blockSize);
  const head = Buffer.alloc(12);
  head.writeUInt32LE(rleMethod, 0);
  head.writeUInt32LE(packed.length, 4);
  head.writeUInt32LE(data.length, 8);
  return Buffer.concat([head, packed]);
}

/** LV_IMAGE_COMPRESS_RLE */
const rleMethod = 1;
/** The highest bit of a count tells that different blocks follow it. */
const literalBit = 0x80;
const mostBlocks = 127;

/** LVGL's own compression: runs of equal blocks, and blocks as they are. */
export function rleCompress(data: Uint8Array, blockSize: number): Uint8Array {
  const count = Math.floor(data.length / blockSize);
  const areEqual = (a: number, b: number) => {
    for (let at = 0; at < blockSize; at++) {
      if (data[a * blockSize + at] !== data[b * blockSize + at]) return false;
    }
    return true;
  };
  // No byte more is needed than one before each run and each 127 other blocks.
  const packed = Buffer.alloc(data.length + 2 * count + blockSize + 2);
  let size = 0;
  const add = (head: number, from: number, blocks: number) => {
    packed[size++] = head;
    packed.set(data.subarray(from * blockSize, (from + blocks) * blockSize), size);
    size += blocks * blockSize;
  };
  for (let block = 0; block < count;) {
    let end = block + 1;
    while (end < count && end - block < mostBlocks && areEqual(block, end)) end++;
    if (end - block > 1) {
      add(end - block, block, 1);
    } else {
      while (
        end < count &&
        end - block < mostBlocks &&
        !(end + 1 < count && areEqual(end, end + 1))
      )
        end++;
      add(literalBit | (end - block), block, end - block);
    }
    block = end;
  }
  if (count * blockSize < data.length) {
    packed[size++] = literalBit | 1;
    packed.set(data.subarray(count * blockSize), size);
    size += blockSize;
  }
  return packed.subarray(0, size);
}
