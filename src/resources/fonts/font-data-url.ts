import { readFile } from 'node:fs/promises';
import { relative } from 'node:path';
import type { FontOperations } from '../../bridge/font-operations.ts';
import { isPlainFile } from '../../platform/files/is-plain-file.ts';
import type { Folders } from '../../platform/folders/folders.ts';
import { fileExtensionOf, findInside } from '../folders/resource-paths.ts';
import { shippedFontPath } from './font-files.ts';
import { embeddedFont, fixedFontBuffer } from './font-subset.ts';
import { shownAxes } from './sfnt/shown-axes.ts';

const mediaTypes: Readonly<Record<string, string>> = { otf: 'font/otf', woff: 'font/woff' };

export interface FontDataUrlOptions {
  readonly folders: Folders;
  readonly systemFontFolders: readonly string[];
}

type FontDataRequest = Parameters<FontOperations['fontGetDataUrl']>[0];

/** A font as the page can load it; empty when it can't be read. */
export async function fontDataUrl(
  { presetValue, filePath = '', chars }: FontDataRequest,
  { folders, systemFontFolders }: FontDataUrlOptions,
): Promise<string> {
  const path = presetValue
    ? shippedFontPath(folders, presetValue)
    : findFontFile(filePath, systemFontFolders);
  if (!path || !isPlainFile(path)) return '';
  try {
    const whole = await readFile(path);
    const font = await (chars === undefined ? wholeFont(whole) : embeddedFont(whole, chars));
    if (font.length === 0) return '';
    const mediaType = mediaTypes[fileExtensionOf(path)] ?? 'font/ttf';
    return `data:${mediaType};base64,${font.toString('base64')}`;
  } catch {
    return '';
  }
}

/** Browsers fit the letters of some fonts to their size, which the product can't. */
async function wholeFont(bytes: Buffer): Promise<Buffer> {
  const axes = shownAxes(bytes);
  return axes && 'opsz' in axes ? fixedFontBuffer(bytes, axes) : bytes;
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
