const digits = Buffer.from('0123456789abcdef');

/** The bytes between the braces of a C array. */
export function hexByteLines(bytes: Uint8Array, bytesPerLine = 12): string {
  if (bytes.length === 0) return '';
  // The text is laid out with zeros at once and then gets its digits: large images have millions.
  const line = `    ${Array(bytesPerLine).fill('0x00,').join(' ')}\n`;
  const text = Buffer.alloc(Math.ceil(bytes.length / bytesPerLine) * line.length, line);
  const placeOf = (index: number) =>
    Math.floor(index / bytesPerLine) * line.length + (index % bytesPerLine) * 6 + 6;
  bytes.forEach((byte, index) => {
    const place = placeOf(index);
    text[place] = digits[byte >> 4]!;
    text[place + 1] = digits[byte & 15]!;
  });
  return text.toString('latin1', 0, placeOf(bytes.length - 1) + 3);
}
