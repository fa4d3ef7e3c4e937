import { mkdir, writeFile } from 'node:fs/promises';
import { dirname } from 'node:path';
import { readArchive } from '../platform/files/read-archive.ts';
import { resolveInside } from '../platform/files/resolve-inside.ts';

/** Writes the files of a zip archive into a folder of their own. */
export async function unpackArchive(archive: Buffer, targetDir: string): Promise<void> {
  await mkdir(targetDir, { recursive: true });
  for await (const entry of readArchive(archive)) {
    if (entry.kind === 'folder') continue;
    const path = entry.kind === 'file' && findPlace(targetDir, entry.name);
    if (!path) throw new Error('Unsafe zip entry path');
    await mkdir(dirname(path), { recursive: true });
    await writeFile(path, await entry.read());
  }
}

/** None for a name that leads out of the folder, or is the folder itself. */
function findPlace(targetDir: string, name: string): string | undefined {
  try {
    const path = resolveInside(targetDir, name);
    return path === targetDir ? undefined : path;
  } catch {
    return undefined;
  }
}
