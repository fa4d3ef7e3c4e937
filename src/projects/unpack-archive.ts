import { mkdir, writeFile } from 'node:fs/promises';
import { dirname } from 'node:path';
import { readArchive } from '../platform/files/read-archive.ts';
import { findBelow } from '../platform/files/resolve-inside.ts';

/** Writes the files of a zip archive into a temporary folder that nobody else enters. */
export async function unpackArchive(archive: Buffer, targetDir: string): Promise<void> {
  await mkdir(targetDir, { recursive: true, mode: 0o700 });
  for await (const entry of readArchive(archive)) {
    if (entry.kind === 'folder') continue;
    const path = entry.kind === 'file' && findBelow(targetDir, entry.name);
    if (!path) throw new Error('Unsafe zip entry path');
    await mkdir(dirname(path), { recursive: true });
    await writeFile(path, await entry.read());
  }
}
