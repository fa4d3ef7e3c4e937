import { createRequire } from 'node:module';
import { join } from 'node:path';
import { defaultLvglVersion } from '../../model/lvgl/versions.ts';
import { presetFontFileName } from '../../model/typographies/preset-fonts.ts';
import { resolveInside } from '../../platform/files/resolve-inside.ts';
import type { Folders } from '../../platform/folders/folders.ts';
import { lvglSourceDir } from '../../platform/folders/lvgl-folders.ts';
import { projectFonts } from './project/font-folder.ts';

/** Where the file of a font lies: one that the tool ships, or one of the project. May be missing. */
export function resolveFontPath(folders: Folders, projectDir: string, fontValue: string): string {
  return (
    shippedFontPath(folders, fontValue) ?? resolveInside(projectFonts.rootOf(projectDir), fontValue)
  );
}

/** Absent for a font that the tool doesn't ship. */
export function shippedFontPath(folders: Folders, fontValue: string): string | undefined {
  const fileName = presetFontFileName(fontValue);
  if (fileName === undefined) return undefined;
  const packaged = packagedFonts.get(fileName);
  return packaged === undefined
    ? join(lvglSourceDir(folders, defaultLvglVersion.id), 'scripts', 'built_in_font', fileName)
    : packagedFile(packaged);
}

/** Fonts that come as packages, by the names under which projects refer to them. */
const packagedFonts: ReadonlyMap<string, string> = new Map([
  [
    'NotoSansCJKsc-Regular.otf',
    '@expo-google-fonts/noto-sans-sc/400Regular/NotoSansSC_400Regular.ttf',
  ],
  [
    'NotoSansKR-Regular.ttf',
    '@expo-google-fonts/noto-sans-kr/400Regular/NotoSansKR_400Regular.ttf',
  ],
  ['Montserrat-Medium.ttf', '@expo-google-fonts/montserrat/500Medium/Montserrat_500Medium.ttf'],
]);

/** A file of an installed package. */
export const packagedFile = createRequire(import.meta.url).resolve;
