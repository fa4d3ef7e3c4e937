import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { nowMs } from '../../../base/clock.ts';
import {
  type FontMeta,
  type FontMetaMap,
  readStoredFontMeta,
} from '../../../model/resources/font-meta.ts';
import { changeJsonMap, readJsonMap } from '../../../platform/files/json-map-file.ts';
import { resolveInside } from '../../../platform/files/resolve-inside.ts';
import { readFontNames } from '../sfnt/font-names.ts';
import { projectFonts } from './font-folder.ts';

// Where the fonts of a project came from. The file lies beside them.

/** Throws for a link out of the folder of the fonts, which may itself be one. */
export const fontMetaPath = (projectDir: string) =>
  resolveInside(projectFonts.rootOf(projectDir), '.kz54-font-meta.json');

export async function readFontMeta(projectDir: string): Promise<FontMetaMap> {
  return readStoredFontMeta(await readJsonMap(fontMetaPath(projectDir)));
}

/**
 * Notes the origin of a font that is in the folder already. For a font of the system that includes
 * its source.
 */
export async function recordImportedFontMeta(
  projectDir: string,
  relativePath: string,
  systemFontPath?: string,
): Promise<void> {
  const bytes = await readFile(join(projectFonts.rootOf(projectDir), relativePath));
  const { familyName, styleName } = readFontNames(bytes);
  const meta: FontMeta = {
    origin: systemFontPath ? 'system' : 'imported',
    ...(familyName && { familyName }),
    ...(styleName && { styleName }),
    ...(systemFontPath && { sourcePath: systemFontPath }),
    importedAt: nowMs(),
  };
  await changeJsonMap(fontMetaPath(projectDir), (map) => ({ ...map, [relativePath]: meta }));
}

export async function removeFontMeta(projectDir: string, relativePath: string): Promise<void> {
  await changeJsonMap(fontMetaPath(projectDir), (map) => {
    const others = Object.entries(map).filter(([path]) => path !== relativePath);
    return relativePath in map ? Object.fromEntries(others) : map;
  });
}
