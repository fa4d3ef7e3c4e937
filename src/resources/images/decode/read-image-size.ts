/** The size of an image, without decoding it. Fails for a file that is none. */
export async function readImageSize(
  bytes: Buffer,
): Promise<{ readonly width: number; readonly height: number }> {
  if (bytes.toString('latin1', 0, 2) === 'BM') {
    return { width: bytes.readInt32LE(18), height: Math.abs(bytes.readInt32LE(22)) };
  }
  // It is large, and the host starts without it.
  const { default: sharp } = await import('sharp');
  return sharp(bytes).metadata();
}
