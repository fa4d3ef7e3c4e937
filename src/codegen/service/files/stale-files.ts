import { readFile, rm, rmdir } from 'node:fs/promises';
import { join } from 'node:path';
import { screenDir } from '../../../model/naming/screen-dir.ts';
import { resolveInside } from '../../../platform/files/resolve-inside.ts';
import { sameNameKey } from '../../../platform/files/same-file.ts';
import type { CodegenManifest } from './codegen-manifest.ts';
import { assertUntouched, type FileChange } from './file-changes.ts';
import { isGeneratedText } from './generated-text.ts';
import { listFiles } from './list-files.ts';
import { tryEach } from './try-each.ts';

/** Outside the screens' folders: what only generations write, though not all of them do. */
const optionalFiles = [
  /^generated\/(components|font_export)\//,
  /^generated\/font\/(font|ui(_virtual)?_ttf)_[^/]+\.c$/,
  /^generated\/image\/[^/]+\.[ch]$/,
  /^generated\/config\/lv_conf_patch\.h$/,
  /^generated\/ui_(typography|vector_font|timers|ext_storage)\.[ch]$/,
  /^generated\/ui_(fonts|images|font_storage)\.h$/,
  /^generated\/ui_ftsystem\.c$/,
];

/**
 * What earlier generations left in a folder and this one doesn't make. Without `fontFileNames`
 * nobody knows which fonts are needed, and all of them stay.
 */
export async function findStaleFiles(
  root: string,
  madePaths: readonly string[],
  manifest: CodegenManifest,
  fontFileNames?: readonly string[],
): Promise<readonly FileChange[]> {
  const fontPaths = (fontFileNames ?? []).map(fontPath);
  // A renamed screen may have the files of the old one, when only the case is new.
  const needed = new Set([...madePaths, ...fontPaths].map(sameNameKey));
  const screenFolders = new Set(madePaths.map((path) => screenFolderOf(sameNameKey(path))));

  const isStale = (path: string) => {
    if (needed.has(sameNameKey(path))) return false;
    if (!fontFileNames && path.startsWith(fontPath(''))) return false;
    const screenFolder = screenFolderOf(sameNameKey(path));
    return screenFolder
      ? !screenFolders.has(screenFolder) || isScreenFile(path)
      : optionalFiles.some((place) => place.test(path));
  };
  return removalsOf(root, (await listFiles(root, 'generated')).filter(isStale), manifest);
}

/** Arrays of the simulator that no design shows any more. */
export async function findStaleHostFiles(
  projectDir: string,
  madePaths: readonly string[],
  manifest: CodegenManifest,
): Promise<readonly FileChange[]> {
  const paths = await listFiles(projectDir, 'simulator/host');
  const stale = paths.filter((path) => hostArray.test(path) && !madePaths.includes(path));
  return removalsOf(projectDir, stale, manifest);
}

const hostArray = /^simulator\/host\/(font|image)\/ui_host_[^/]+\.c$/;

/** What the user has put among the generated files stays, and so does what can't be read. */
async function removalsOf(
  root: string,
  paths: readonly string[],
  manifest: CodegenManifest,
): Promise<readonly FileChange[]> {
  const { results } = await tryEach(paths, async (relativePath) => {
    const path = resolveInside(root, relativePath);
    return { relativePath, path, old: await readFile(path) };
  });
  return results.filter(
    ({ relativePath, old }) => relativePath in manifest || isGeneratedText(relativePath, old),
  );
}

const screenFolderOf = (path: string) => /^generated\/screens\/[^/]+\//.exec(path)?.[0];

/** After a screen was renamed from main_home to mainhome, both have files in one folder. */
function isScreenFile(path: string): boolean {
  const [, dir, name] = /([^/]+)\/([^/]+?)(?:_event)?\.[ch]$/.exec(path) ?? [];
  return name !== undefined && screenDir(name) === dir;
}

export const fontPath = (name: string): string => `generated/font/${name}`;

export const hostFontPath = (symbol: string): string => `simulator/host/font/${symbol}.c`;

/** Answers what has gone; a folder that went as a whole stands for its files. */
export async function removeStaleFiles(
  root: string,
  changes: readonly FileChange[],
): Promise<readonly string[]> {
  const { done: files } = await tryEach(changes, async (change) => {
    assertUntouched(change);
    await rm(change.path);
  });
  const paths = files.map(({ relativePath }) => relativePath);
  const emptied = new Set(paths.map(ownFolderOf).filter((folder) => folder !== undefined));
  const { done: folders } = await tryEach([...emptied], (folder) => rmdir(join(root, folder)));
  const isAlone = (path: string) => !folders.some((folder) => path.startsWith(folder));
  return [...folders, ...paths.filter(isAlone)];
}

const ownFolderOf = (path: string) =>
  screenFolderOf(path) ?? /^generated\/components\//.exec(path)?.[0];
