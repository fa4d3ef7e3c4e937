import { codeReader, longestCode } from '../../../resources/images/decode/gif-lzw.ts';
import { type GifFile, joinBlocks, readGif } from '../../../resources/images/decode/read-gif.ts';

/**
 * Whether LVGL 8 can play a file without leaving its memory. It trusts that all lengths are right,
 * and has faults of its own with files that are.
 */
export function isSafeGif(bytes: Uint8Array): boolean {
  const gif = readGif(bytes);
  if (!gif?.isWhole || gif.frames.length === 0) return false;
  return gif.frames.every(
    (frame) =>
      isInside(frame, gif) &&
      // The rows of a low one land below it.
      (!frame.isInterlaced || frame.height >= 5) &&
      canUnpack(joinBlocks(bytes, frame.dataStart), frame.minimumCodeSize, frame),
  );
}

type Box = Pick<GifFile['frames'][number], 'left' | 'top' | 'width' | 'height'>;

function isInside({ left, top, width, height }: Box, screen: GifFile): boolean {
  return left + width <= screen.width && top + height <= screen.height;
}

/** Goes through the codes as LVGL does, which learns a string before it reads the code behind it. */
function canUnpack(data: Uint8Array, minimumCodeSize: number, { width, height }: Box): boolean {
  if (!(minimumCodeSize >= 2 && minimumCodeSize <= 8)) return false;
  const clearCode = 1 << minimumCodeSize;
  const endCode = clearCode + 1;
  const nextCode = codeReader(data);
  const lengths = new Uint16Array(1 << longestCode).fill(1, 0, clearCode);
  const pixelCount = width * height;
  let codeSize = minimumCodeSize + 1;
  let tableSize = endCode + 1;
  let length = 0;
  let position = 0;
  let code = nextCode(codeSize);
  if (code !== clearCode) return false;

  while (position < pixelCount) {
    let isWider = false;
    if (code === clearCode) {
      codeSize = minimumCodeSize + 1;
      tableSize = endCode + 1;
    } else if (tableSize < lengths.length) {
      lengths[tableSize++] = length + 1;
      isWider = tableSize === 1 << codeSize && codeSize < longestCode;
    }
    code = nextCode(codeSize);
    if (code === clearCode) {
      // It would read the next code with a bit too many.
      if (isWider) return false;
      continue;
    }
    if (code === undefined || code === endCode || code >= tableSize) return false;
    if (isWider) codeSize++;
    length = lengths[code] ?? 0;
    position += length;
  }
  return position === pixelCount;
}
