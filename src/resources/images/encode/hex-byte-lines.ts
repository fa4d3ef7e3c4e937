const digits = Buffer.from('0123456789abcdef');

/** The bytes between the braces of a C array. */
export function hexByteLines(bytes: Uint8Array, bytesPerLine = 12): string {
  if (bytes.length === 0) return '';
  // The text is laid out with zeros at once and then gets its digits: large images have millions.
  const line = `    ${Array(bytesPerLine).fill('0x00,').join(' ')}\n`;
  const text = Buffer.alloc(Math.ceil(bytes.length / bytesPerLine) * line.length, line);
  let place = 0;
  for (let index = 0; index < bytes.length; index++) {
    const column = index % bytesPerLine;
    place = ((index - column) / bytesPerLine) * line.length + column * 6 + 6;
    text[place] = digits[bytes[index]! >> 4]!;
    text[place + 1] = digits[bytes[index]! & 15]!;
  }
  return text.toString('latin1', 0, place + 3);
}
