import { existsSync } from 'node:fs';
import { readdir, readFile, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { type ArchiveEntry, readArchive } from '../platform/files/read-archive.ts';
import { resolveInside } from '../platform/files/resolve-inside.ts';
import { manifestFileName } from './plugin-manifest.ts';

/** A folder, or an archive of what would lie in it. Archives are read where they are. */
export interface PluginFiles {
  readonly path: string;
  read(name: string): Promise<Buffer>;
}

/** Keeps an archive from filling the memory. */
const maxFileBytes = 64 * 1024 ** 2;

/** What holds a manifest, by name. The rest is none of our business. */
export async function findPlugins(folder: string): Promise<readonly PluginFiles[]> {
  const names = await readdir(folder).catch(() => []);
  const paths = names.sort().map((name) => join(folder, name));
  const found = await Promise.all(paths.map((path) => openPlugin(path).catch(() => undefined)));
  return found.filter((files) => files !== undefined);
}

async function openPlugin(path: string): Promise<PluginFiles | undefined> {
  if ((await stat(path)).isDirectory()) {
    return existsSync(join(path, manifestFileName)) ? folderFiles(path) : undefined;
  }
  return /\.zip$/i.test(path) ? openArchive(path) : undefined;
}

const folderFiles = (path: string): PluginFiles => ({
  path,
  read: (name) => readLimited(resolveInside(path, name)),
});

async function openArchive(path: string): Promise<PluginFiles | undefined> {
  const entries = new Map<string, ArchiveEntry>();
  for await (const entry of readArchive(await readLimited(path))) {
    if (entry.kind === 'file') entries.set(entry.name, entry);
  }
  const folder = packedFolder([...entries.keys()]);
  if (folder === undefined) return undefined;
  return {
    path,
    async read(name) {
      const entry = entries.get(folder + name);
      if (!entry) throw new Error(`no file ${name} in the archive`);
      checkSize(name, entry.size);
      return entry.read();
    },
  };
}

/** File managers pack the folder itself, others only what lies in it. */
function packedFolder(names: readonly string[]): string | undefined {
  if (names.includes(manifestFileName)) return '';
  const inFolder = names.find((name) => name.split('/', 3)[1] === manifestFileName);
  return inFolder?.slice(0, -manifestFileName.length);
}

async function readLimited(path: string): Promise<Buffer> {
  checkSize(path, (await stat(path)).size);
  return readFile(path);
}

function checkSize(name: string, size: number): void {
  if (size > maxFileBytes) throw new Error(`too large for a plug-in: ${name}`);
}
