import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Folders } from '../platform/folders/folders.ts';
import { lvglSourceDir } from '../platform/folders/lvgl-folders.ts';

/** LVGL's own configuration of a version; empty when its sources are not installed. */
export function readLvConfTemplate(folders: Folders, lvglVersion: string | undefined): string {
  const path = join(lvglSourceDir(folders, lvglVersion), 'lv_conf_template.h');
  return existsSync(path) ? readFileSync(path, 'utf8') : '';
}
