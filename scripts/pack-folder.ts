import { createHash } from 'node:crypto';
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join, relative, sep } from 'node:path';
import { buffer } from 'node:stream/consumers';
import { ZipFile } from 'yazl';

/** Writes an archive of what a folder holds. Answers what a manifest says of it. */
export async function packFolder(
  folder: string,
  path: string,
): Promise<{ readonly sha256: string; readonly sizeBytes: number }> {
  const archive = await zipFolder(folder);
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(path, archive);
  return {
    sha256: createHash('sha256').update(archive).digest('hex'),
    sizeBytes: archive.length,
  };
}

function zipFolder(folder: string): Promise<Buffer> {
  const zip = new ZipFile();
  for (const entry of readdirSync(folder, { recursive: true, withFileTypes: true })) {
    const path = join(entry.parentPath, entry.name);
    const name = relative(folder, path).replaceAll(sep, '/');
    if (entry.isFile()) zip.addBuffer(readFileSync(path), name);
  }
  zip.end();
  return buffer(zip.outputStream);
}
