export const longestCode = 12;

/** One colour index a pixel of a frame; nothing when the data is broken or too short. */
export function decodeGifLzw(
  data: Uint8Array,
  minimumCodeSize: number,
  pixelCount: number,
): Uint8Array | undefined {
  if (!(minimumCodeSize >= 2 && minimumCodeSize <= 8)) return undefined;
  const clearCode = 1 << minimumCodeSize;
  const endCode = clearCode + 1;
  const nextCode = codeReader(data);
  const indices = new Uint8Array(pixelCount);
  let position = 0;

  // What a code of the table stands for is found where it was first written.
  const starts = new Uint32Array(1 << longestCode);
  const lengths = new Uint16Array(1 << longestCode);
  let tableSize = endCode + 1;
  let codeSize = minimumCodeSize + 1;
  let previousLength = 0;

  while (position < pixelCount) {
    const code = nextCode(codeSize);
    if (code === undefined || code === endCode) break;
    if (code === clearCode) {
      tableSize = endCode + 1;
      codeSize = minimumCodeSize + 1;
      previousLength = 0;
      continue;
    }
    // The previous string and the first index of this one, which is about to follow it.
    if (previousLength > 0 && tableSize < starts.length) {
      starts[tableSize] = position - previousLength;
      lengths[tableSize] = previousLength + 1;
      tableSize++;
    }
    if (code < clearCode) {
      indices[position] = code;
      previousLength = 1;
    } else if (code < tableSize) {
      const start = starts[code] ?? 0;
      previousLength = lengths[code] ?? 0;
      // One by one, since the string may reach into what is being written.
      for (let i = 0; i < previousLength; i++) indices[position + i] = indices[start + i] ?? 0;
    } else {
      return undefined;
    }
    position += previousLength;
    if (tableSize === 1 << codeSize && codeSize < longestCode) codeSize++;
  }
  return position < pixelCount ? undefined : indices;
}

/** Codes lie across the bytes, the lowest bit first. */
export function codeReader(data: Uint8Array): (size: number) => number | undefined {
  let next = 0;
  let bits = 0;
  let bitCount = 0;
  return (size) => {
    while (bitCount < size) {
      const byte = data[next++];
      if (byte === undefined) return undefined;
      bits |= byte << bitCount;
      bitCount += 8;
    }
    const code = bits & ((1 << size) - 1);
    bits >>>= size;
    bitCount -= size;
    return code;
  };
}
