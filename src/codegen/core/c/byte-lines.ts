const perLine = 16;
const emptyLine = `    ${'0x00, '.repeat(perLine)}`;
const digits = Buffer.from('0123456789abcdef');

/** The bytes of a C array, 16 a line. Takes a tenth of a second for a font of several megabytes. */
export function byteLines(bytes: Uint8Array): string {
  const text = Buffer.alloc(Math.ceil(bytes.length / perLine) * emptyLine.length, emptyLine);
  let at = 0;
  bytes.forEach((byte, index) => {
    if (index % perLine === 0) {
      // In place of the blank behind the last byte.
      if (index > 0) text[at - 1] = 10;
      at += 4;
    }
    text[at + 2] = digits[byte >> 4] ?? 0;
    text[at + 3] = digits[byte & 15] ?? 0;
    at += 6;
  });
  return text.toString('latin1', 0, Math.max(0, at - 1));
}
