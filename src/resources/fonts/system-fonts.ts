/*
 * Finds the fonts installed on a Windows machine and describes each for a list to choose from.
 * Folder paths are worked out from the environment, then read together, filtered by extension, and
 * each remaining file is described by its size and the names inside it. Trouble with one folder or
 * file never fails the whole list.
 */
import { readdir, readFile, stat } from 'node:fs/promises';
import { join, parse } from 'node:path';
import { limitedTo } from '../../base/limited.ts';
import type { SystemFontInfo } from '../../bridge/font-operations.ts';
import { fontExtensions } from '../../model/resources/import-extensions.ts';
import type { Environment, Machine } from '../../platform/folders/machine.ts';
import { fileExtensionOf } from '../folders/resource-paths.ts';
import { readFontNames } from './sfnt/font-names.ts';

/** Where Windows keeps its fonts and those of the user. Other systems have no such places. */
export function systemFontFolders(env: Environment, { platform }: Pick<Machine, 'platform'>) {
  // An empty list, not an error, so that a caller can pass the result on to `listSystemFonts` on
  // any platform.
  if (platform !== 'win32') return [];
  // `||` rather than `??`, so that an empty WINDIR also falls back to the usual folder.
  const folders = [join(env.WINDIR || 'C:\\Windows', 'Fonts')];
  // Fonts installed for one user only. Without LOCALAPPDATA there is no path to build, and just
  // the shared folder is returned.
  if (env.LOCALAPPDATA) folders.push(join(env.LOCALAPPDATA, 'Microsoft', 'Windows', 'Fonts'));
  return folders;
}

/** Sorted by name. What can't be read is skipped, or goes by its file name. */
export async function listSystemFonts(
  folders: readonly string[],
): Promise<readonly SystemFontInfo[]> {
  const lists = await Promise.all(
    folders.map(async (folder) => {
      const names = await readdir(folder).catch(() => []);
      return names.map((name) => join(folder, name));
    }),
  );
  // Collections (`ttc`) can't be imported, yet they are let through here, so that the list shows
  // them as unsupported instead of hiding them.
  const paths = lists
    .flat()
    .filter((path) => [...fontExtensions, 'ttc'].includes(fileExtensionOf(path)));
  // Each file is read whole to get its names, so at most eight are worked on at once. Without the
  // limit, hundreds of fonts could be in memory together.
  const whenFree = limitedTo(8);
  const fonts = await Promise.all(paths.map((path) => whenFree(() => describeSystemFont(path))));
  return fonts
    .filter((font) => font !== undefined)
    .sort((a, b) => a.familyName.localeCompare(b.familyName));
}

/**
 * Undefined means that there is no file to show: it is gone, or is a folder with a font's
 * extension. A file that exists but can't be read still gets an entry.
 */
async function describeSystemFont(filePath: string): Promise<SystemFontInfo | undefined> {
  const info = await stat(filePath).catch(() => undefined);
  if (!info?.isFile()) return undefined;
  const { name, base: fileName } = parse(filePath);
  const unsupported = !fontExtensions.includes(fileExtensionOf(filePath));
  const font = { filePath, fileName, fileSize: info.size, unsupported };
  const unnamed = { familyName: name, styleName: '', hasCjk: false, ...font };
  // Leaves before the file is read, as the names of a collection wouldn't be used.
  if (unsupported) return unnamed;
  const bytes = await readFile(filePath).catch(() => undefined);
  if (!bytes) return unnamed;
  const { familyName, ...names } = readFontNames(bytes);
  // `familyName` comes last and falls back to the file name without its extension, since a font
  // may yield an empty one.
  return { ...font, ...names, familyName: familyName || name };
}
