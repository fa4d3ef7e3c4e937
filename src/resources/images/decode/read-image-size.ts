import sharp from 'sharp';

/** Without decoding the image. Fails for a file that is none. */
export async function readImageSize(
  bytes: Buffer,
): Promise<{ readonly width: number; readonly height: number }> {
  if (bytes.toString('latin1', 0, 2) === 'BM') {
    return { width: bytes.readInt32LE(18), height: Math.abs(bytes.readInt32LE(22)) };
  }
  return sharp(bytes).metadata();
}
