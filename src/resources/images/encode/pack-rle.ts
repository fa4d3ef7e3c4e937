const longest = 128;

/** PackBits: of a run one byte is kept, anything else is copied; before each stands its length. */
export function packRle(bytes: Uint8Array): Uint8Array {
  const packed = new Uint8Array(bytes.length + Math.ceil(bytes.length / longest));
  let size = 0;
  let start = 0;
  while (start < bytes.length) {
    let end = start + 1;
    if (startsRun(bytes, start)) {
      while (end - start < longest && bytes[end] === bytes[start]) end++;
      packed[size++] = 257 - (end - start);
      packed[size++] = bytes[start]!;
    } else {
      while (end - start < longest && end < bytes.length && !startsRun(bytes, end)) end++;
      packed[size++] = end - start - 1;
      packed.set(bytes.subarray(start, end), size);
      size += end - start;
    }
    start = end;
  }
  return packed.slice(0, size);
}

/** Two equal bytes are cheaper to copy. */
const startsRun = (bytes: Uint8Array, at: number) =>
  at + 2 < bytes.length && bytes[at] === bytes[at + 1] && bytes[at] === bytes[at + 2];
