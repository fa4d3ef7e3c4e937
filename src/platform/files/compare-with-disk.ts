import { readFile, stat } from 'node:fs/promises';

/** Tells what stands where a file is to be written. The content may come in several pieces. */
export async function compareWithDisk(
  path: string,
  ...content: readonly Uint8Array[]
): Promise<'nothing' | 'the same' | 'something else'> {
  const info = await stat(path).catch(() => undefined);
  if (!info) return 'nothing';
  const size = content.reduce((sum, { length }) => sum + length, 0);
  if (!info.isFile() || info.size !== size) return 'something else';
  const bytes = await readFile(path);
  let end = 0;
  const isSame = content.every((piece) => bytes.subarray(end, (end += piece.length)).equals(piece));
  return isSame ? 'the same' : 'something else';
}
