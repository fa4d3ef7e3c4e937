const longestCode = 12;

/** The indices of a picture, packed as GIF files have them. */
export function encodeGifLzw(indices: Uint8Array, minimumCodeSize: number): Uint8Array {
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
