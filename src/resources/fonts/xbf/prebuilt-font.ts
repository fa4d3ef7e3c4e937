/*
 * Turns an emWin bitmap font that lies in the project's font folder into the C file that LVGL
 * compiles. The font is located and checked first, then converted in memory, and the target is
 * written only if that changes something. A font that can't be found or converted therefore leaves
 * the earlier C file as it was.
 */
import { readFile } from 'node:fs/promises';
import { basename } from 'node:path';
import { isPresetFont } from '../../../model/typographies/preset-fonts.ts';
import { writeInside } from '../../../platform/files/change-inside.ts';
import { isPlainFile } from '../../../platform/files/is-plain-file.ts';
import { resolveInside } from '../../../platform/files/resolve-inside.ts';
import type { IsFontKept } from '../bitmap/generate-font.ts';
import type { FontTarget } from '../font-c-names.ts';
import { projectFonts } from '../project/font-folder.ts';
import { convertXbfToLvgl } from './xbf-to-c.ts';

/** Makes LVGL's form of an emWin bitmap font of the project. Its errors are for the user. */
export async function convertPrebuiltFont(
  projectDir: string,
  fontFile: string,
  target: FontTarget,
  isKept?: IsFontKept,
): Promise<void> {
  const { cName, path } = target;
  const fontPath = prebuiltFontPath(projectDir, fontFile);
  const bytes = await readFile(fontPath);
  const source = convertXbfToLvgl(bytes, { cName, sourceName: basename(fontPath) });
  // A target that can't be read gives undefined, which equals no source, so a first conversion
  // goes on to the write.
  const known = await readFile(path, 'utf8').catch(() => undefined);
  // `isKept` is asked only when the content differs; if it says yes, the existing file stays.
  // Equal content isn't written again, so the file keeps its time of change.
  if (known === source || (await isKept?.(target))) return;
  await writeInside(projectDir, path, source);
}

/** Throws when there is no such font. */
export function prebuiltFontPath(projectDir: string, fontFile: string): string {
  // Comes before the path is resolved: preset fonts are refused by name, whatever lies in the
  // folder.
  if (isPresetFont(fontFile)) throw new Error('预设字体不能作为已转换位图字体');
  const fontPath = resolveInside(projectFonts.rootOf(projectDir), fontFile);
  if (!isPlainFile(fontPath)) throw new Error(`找不到字体文件 ${fontPath}`);
  return fontPath;
}
