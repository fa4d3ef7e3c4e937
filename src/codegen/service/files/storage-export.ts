import { readFile, rm, rmdir } from 'node:fs/promises';
import { dirname } from 'node:path';
import { makeFolderInside, writeInside } from '../../../platform/files/change-inside.ts';
import { parseJson } from '../../../platform/files/json-file.ts';
import { resolveInside } from '../../../platform/files/resolve-inside.ts';
import type { ConversionRequest } from '../conversions.ts';
import { readCodegenManifest } from './codegen-manifest.ts';

// What the user copies onto the storage media of the product. Images and fonts are exported apart;
// a layout file for each kind lists what belongs to it.

/** Contents by the path on the medium, the layout file among them. */
export type StorageExport = ReadonlyMap<string, string | Uint8Array>;

const layouts = {
  image: { path: 'image/image_layout.json', list: 'images' },
  font: { path: 'font/font_layout.json', list: 'fonts' },
} as const;

const exportFolder = 'generated/storage_export';

/** Whether a file, named by its path from the project folder, is a copy that a generation makes. */
export const isExported = (path: string): boolean => path.startsWith(`${exportFolder}/`);

/** Writes the files of one kind that are new, and removes those that it no longer has. */
export async function writeStorageExport(
  { projectDir, mustStay }: ConversionRequest,
  files: StorageExport,
  kind: keyof typeof layouts,
): Promise<void> {
  const root = resolveInside(projectDir, exportFolder);
  const others = await listedPaths(root, kind === 'image' ? 'font' : 'image');
  const earlier = new Set([...(await listedPaths(root, kind)), ...rememberedPaths(projectDir)]);
  if (files.size > 0) await makeFolderInside(projectDir, root);
  for (const [path, content] of files) {
    const old = await readFile(resolveInside(root, path)).catch(() => undefined);
    if (old?.equals(Buffer.from(content)) || (await mustStay?.(`${exportFolder}/${path}`)))
      continue;
    await writeInside(root, path, content);
  }
  for (const path of earlier) {
    if (files.has(path) || others.includes(path)) continue;
    if (await mustStay?.(`${exportFolder}/${path}`)) continue;
    await removeWithFolders(root, resolveInside(root, path));
  }
}

/** Exports of this machine, also when their layout file is gone. */
const rememberedPaths = (projectDir: string): readonly string[] =>
  Object.keys(readCodegenManifest(projectDir))
    .filter(isExported)
    .map((path) => path.slice(exportFolder.length + 1));

async function listedPaths(root: string, kind: keyof typeof layouts): Promise<readonly string[]> {
  const { path, list } = layouts[kind];
  try {
    const layout = parseJson(await readFile(resolveInside(root, path), 'utf8'));
    const entries = (layout as Record<string, readonly { path: unknown }[]>)[list] ?? [];
    return [path, ...entries.map((entry) => String(entry.path))];
  } catch {
    // Nothing was exported yet, or nobody knows any more what belongs to this kind.
    return [];
  }
}

/** An empty folder goes along, up to the export as a whole. */
async function removeWithFolders(root: string, path: string): Promise<void> {
  await rm(path, { force: true });
  try {
    for (let folder = dirname(path); folder.startsWith(root); folder = dirname(folder)) {
      await rmdir(folder);
    }
  } catch {
    // It still holds something.
  }
}
