import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { entriesBelow } from '../src/platform/files/entries-below.ts';
import { sha256Of } from '../src/platform/files/sha256.ts';
import { writeArchive } from '../src/platform/files/write-archive.ts';

/** Writes an archive of the files in a folder. Answers what a manifest says of it. */
export async function packFolder(
  folder: string,
  target: string,
): Promise<{ readonly sha256: string; readonly sizeBytes: number }> {
  const files = (await entriesBelow(folder)).filter(({ kind }) => kind === 'file');
  await writeArchive(
    target,
    files.map(({ path: name }) => ({ name, path: join(folder, name) })),
  );
  const archive = await readFile(target);
  return { sha256: await sha256Of(archive), sizeBytes: archive.length };
}
