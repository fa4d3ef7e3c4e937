import { open } from 'node:fs/promises';
import { isPlainFile } from '../../platform/files/is-plain-file.ts';

// Fonts take long to convert. The first line of their C files tells what they were made from, so
// that the same is not done twice.

export function withContentMarker(hash: string, text: string): string {
  return `${markerOf(hash)}\n${text}`;
}

/** Without its line end, which Git may have changed. */
const markerOf = (hash: string) => `/* sha1:${hash} */`;

/** Whether a file is there and was made from what the hash stands for. */
export async function hasContentMarker(path: string, hash: string): Promise<boolean> {
  const file = isPlainFile(path) ? await open(path).catch(() => undefined) : undefined;
  if (!file) return false;
  try {
    const marker = markerOf(hash);
    const { buffer } = await file.read(Buffer.alloc(marker.length), 0, marker.length, 0);
    return buffer.toString() === marker;
  } finally {
    await file.close();
  }
}
