import { createHash } from 'node:crypto';
import { createReadStream } from 'node:fs';
import { pipeline } from 'node:stream/promises';
import { setImmediate as giveWay } from 'node:timers/promises';

/** The hash of a file, made in slices: the page has its answers meanwhile. */
export async function sha256Of(bytes: Buffer): Promise<string> {
  const sliceSize = 4 * 1024 * 1024;
  const hash = createHash('sha256');
  for (let start = 0; start < bytes.length; start += sliceSize) {
    if (start > 0) await giveWay();
    hash.update(bytes.subarray(start, start + sliceSize));
  }
  return hash.digest('hex');
}

/** Piece by piece: videos may be larger than the memory. */
export async function sha256OfFile(path: string): Promise<string> {
  const hash = createHash('sha256');
  await pipeline(createReadStream(path), hash);
  return hash.digest('hex');
}
