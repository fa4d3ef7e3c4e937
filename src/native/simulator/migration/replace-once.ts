import type { LvglProfileId } from '../../../model/lvgl/versions.ts';
import { changeJsonMap, readJsonMap } from '../../../platform/files/json-map-file.ts';
import { findBelow } from '../../../platform/files/resolve-inside.ts';
import type { Migration } from './migration.ts';
import { rewriteText } from './rewrite-text.ts';

/**
 * Replaces a file of the simulator that the build has no use for, once for each change to another
 * LVGL. What the user puts in its place afterwards stays.
 */
export async function replaceOnce(
  migration: Migration,
  file: string,
  lvgl: LvglProfileId,
  change: (text: string) => string,
): Promise<void> {
  const recordPath = findBelow(migration.projectDir, '.kz54/replaced-files.json');
  if (!recordPath || (await readJsonMap(recordPath))[file] === lvgl) return;
  let isReplaced = false;
  await rewriteText(migration, file, (text) => {
    const changed = change(text);
    isReplaced = changed !== text;
    return changed;
  });
  if (isReplaced) await changeJsonMap(recordPath, (map) => ({ ...map, [file]: lvgl }));
}
