import { readFile } from 'node:fs/promises';
import { errorText } from '../../../base/error-text.ts';
import { isPlainFile } from '../../../platform/files/is-plain-file.ts';
import type { Folders } from '../../../platform/folders/folders.ts';
import { resolveFontPath } from '../../../resources/fonts/font-files.ts';
import { isUsableFont } from '../../../resources/fonts/sfnt/font-glyphs.ts';
import type { FontRequest } from '../../core/fonts/font-requests.ts';
import { buildFontStorageExport } from '../../core/fonts/vector/font-export.ts';
import { vectorFontFiles } from '../../core/fonts/vector/vector-font-files.ts';
import { vectorFontIssues } from '../../core/fonts/vector/vector-fonts.ts';
import type { HostFont } from '../../core/simulator/host-fs-files.ts';
import type { ConversionRequest } from '../conversions.ts';
import { writeStorageExport } from '../files/storage-export.ts';
import type { FontNames } from './convert-fonts.ts';
import { type PlacedFont, placeFont } from './place-font.ts';

export interface VectorFonts {
  readonly names: FontNames;
  /** In generated/font. */
  readonly fileNames: readonly string[];
  readonly hostFonts: readonly HostFont[];
  readonly errors: readonly string[];
}

/** Puts the files of the fonts that the product draws itself where the product finds them. */
export async function prepareVectorFonts(
  { folders }: { readonly folders: Folders },
  conversion: ConversionRequest,
  requests: ReadonlyMap<string, FontRequest>,
): Promise<VectorFonts> {
  const { project, projectDir, isDryRun } = conversion;
  const errors = [...vectorFontIssues(project)];
  const names = new Map<string, string>();
  const placed: PlacedFont[] = [];
  for (const file of vectorFontFiles(project, requests)) {
    try {
      const path = resolveFontPath(folders, projectDir, file.fontFile);
      if (!isPlainFile(path)) throw new Error(`vector font source file not found at ${path}`);
      const bytes = await readFile(path);
      // LVGL trusts what a font says of itself.
      if (!isUsableFont(bytes)) throw new Error('not a usable font');
      if (!isDryRun) placed.push(await placeFont(conversion, bytes, file));
      for (const [key, symbol] of file.names) names.set(key, symbol);
    } catch (error) {
      errors.push(`${file.fontFile}: ${errorText(error)}`);
    }
  }
  if (!isDryRun) errors.push(...(await exportFonts(conversion, placed)));
  return {
    names,
    fileNames: placed.flatMap(({ fileNames }) => fileNames),
    hostFonts: placed.flatMap(({ hostFonts }) => hostFonts),
    errors,
  };
}

async function exportFonts(
  conversion: ConversionRequest,
  placed: readonly PlacedFont[],
): Promise<readonly string[]> {
  const { files, errors } = buildFontStorageExport(placed.flatMap(({ exported }) => exported));
  try {
    await writeStorageExport(conversion, files, 'font');
    return errors;
  } catch (error) {
    return [...errors, `font export failed: ${errorText(error)}`];
  }
}
