import { readFile, rm, rmdir } from 'node:fs/promises';
import { dirname } from 'node:path';
import { makeFolderInside, writeInside } from '../../../platform/files/change-inside.ts';
import { parseJson } from '../../../platform/files/json-file.ts';
import { resolveInside } from '../../../platform/files/resolve-inside.ts';
import type { ConversionRequest } from '../conversions.ts';

// What the user copies onto the storage media of the product. Images and fonts are exported apart;
// a layout file for each kind lists what belongs to it.

/** Contents by the path on the medium, the layout file among them. */
export type StorageExport = ReadonlyMap<string, string | Uint8Array>;

const layouts = {
  image: { path: 'image/image_layout.json', list: 'images' },
  font: { path: 'font/font_layout.json', list: 'fonts' },
} as const;

/** Writes the files of one kind that are new, and removes those that it no longer has. */
export async function writeStorageExport(
  { projectDir, mustStay }: ConversionRequest,
  files: StorageExport,
  kind: keyof typeof layouts,
): Promise<void> {
  const folder = 'generated/storage_export';
  const root = resolveInside(projectDir, folder);
  const earlier = await exportedPaths(root, kind);
  if (files.size > 0) await makeFolderInside(projectDir, root);
  for (const [path, content] of files) {
    const old = await readFile(resolveInside(root, path)).catch(() => undefined);
    if (old?.equals(Buffer.from(content)) || (await mustStay?.(`${folder}/${path}`))) continue;
    await writeInside(root, path, content);
  }
  for (const path of earlier.filter((old) => !files.has(old))) {
    if (await mustStay?.(`${folder}/${path}`)) continue;
    await removeWithFolders(root, resolveInside(root, path));
  }
}

async function exportedPaths(root: string, kind: keyof typeof layouts): Promise<readonly string[]> {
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
