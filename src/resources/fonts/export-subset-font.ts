import { readFile } from 'node:fs/promises';
import { fileStemOf } from '../../base/file-name.ts';
import type { FontSubsetRequest, FontSubsetResult } from '../../bridge/font-operations.ts';
import { fontExtensions } from '../../model/resources/import-extensions.ts';
import type { Dialogs } from '../../platform/dialogs/dialogs.ts';
import { replaceFile } from '../../platform/files/replace-file.ts';
import { fileExtensionOf } from '../folders/resource-paths.ts';
import { sortedUniqueChars, subsetFontBuffer } from './font-subset.ts';
import { fontGlyphTester } from './sfnt/font-glyphs.ts';

/** Writes a copy of a font that has only some of its characters. */
export async function exportSubsetFont(
  dialogs: Dialogs,
  { sourcePath, chars }: FontSubsetRequest,
): Promise<FontSubsetResult> {
  const extension = fileExtensionOf(sourcePath);
  if (!fontExtensions.includes(extension)) {
    return { success: false, error: `unsupported font format: .${extension}` };
  }
  const wanted = sortedUniqueChars(chars.replace(/[\p{Cc} ]/gu, ''));
  if (!wanted) return { success: false, error: 'no characters to keep' };

  const font = await readFile(sourcePath);
  const hasGlyph = fontGlyphTester(font);
  const missingChars = [...wanted].filter((char) => !hasGlyph(char.codePointAt(0) ?? 0)).join('');
  if (missingChars === wanted) return { success: false, error: 'no glyphs found', missingChars };

  const filePath = await dialogs.saveFile({
    title: 'Export subset font',
    defaultPath: `${fileStemOf(sourcePath)}_subset.${extension}`,
    filters: [{ name: 'Fonts', extensions: fontExtensions }],
  });
  if (!filePath) return { success: false, canceled: true };
  const subset = await subsetFontBuffer(font, wanted);
  await replaceFile(filePath, subset);
  const sizes = { originalSize: font.length, subsetSize: subset.length };
  return { success: true, filePath, ...sizes, missingChars };
}
