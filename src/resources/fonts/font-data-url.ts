import { readFile } from 'node:fs/promises';
import { relative } from 'node:path';
import type { Folders } from '../../platform/folders/folders.ts';
import { fileExtensionOf, findInside } from '../folders/resource-paths.ts';
import { shippedFontPath } from './font-files.ts';

const mediaTypes: Readonly<Record<string, string>> = { otf: 'font/otf', woff: 'font/woff' };

export interface FontDataUrlOptions {
  readonly folders: Folders;
  readonly systemFontFolders: readonly string[];
}

/** A font as the page can load it; empty when it can't be read. */
export async function fontDataUrl(
  { presetValue, filePath = '' }: { presetValue?: string; filePath?: string },
  { folders, systemFontFolders }: FontDataUrlOptions,
): Promise<string> {
  const path = presetValue
    ? shippedFontPath(folders, presetValue)
    : findFontFile(filePath, systemFontFolders);
  const content = path && (await readFile(path, 'base64').catch(() => ''));
  if (!path || !content) return '';
  return `data:${mediaTypes[fileExtensionOf(path)] ?? 'font/ttf'};base64,${content}`;
}

/** No other file is given out: only the fonts of projects and of the system. */
function findFontFile(path: string, systemFontFolders: readonly string[]): string | undefined {
  const [, projectFolder = '', name = ''] =
    /^(.*[\\/]assets[\\/]fonts)[\\/](.*)$/s.exec(path) ?? [];
  if (projectFolder) return findInside(projectFolder, name);
  return systemFontFolders
    .map((folder) => findInside(folder, relative(folder, path)))
    .find((found) => found !== undefined);
}
