import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { resolveLvglVersion } from '../../model/lvgl/versions.ts';
import type { Folders } from './folders.ts';

/** Holds the native canvas library of an LVGL version. */
export function lvglLibraryDir({ external }: Folders, versionId: string | undefined): string {
  return join(external, ...resolveLvglVersion(versionId).versionDirSegments);
}

/** Where the sources of an LVGL version belong; ask `isLvglSourceTree` whether they are there. */
export function lvglSourceDir(
  { external }: Pick<Folders, 'external'>,
  versionId: string | undefined,
): string {
  return join(external, ...resolveLvglVersion(versionId).sourceDirSegments);
}

export const isLvglSourceTree = (dir: string): boolean => existsSync(join(dir, 'lvgl.h'));
