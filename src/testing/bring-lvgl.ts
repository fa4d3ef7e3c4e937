/*
 * Gets LVGL's sources before a test run and says after it if they are still missing. Both
 * functions work out the folders from the same environment and working directory, so the check
 * looks where the sources were to be put.
 */
import { tFor } from '../editor/i18n/texts.ts';
import { defaultLvglVersion } from '../model/lvgl/versions.ts';
import { bringLvglSources } from '../platform/folders/bring-lvgl-sources.ts';
import { createFolders } from '../platform/folders/folders.ts';
import { isLvglSourceTree, lvglSourceDir } from '../platform/folders/lvgl-folders.ts';
import { childProcesses } from '../platform/processes/child-processes.ts';

const folders = createFolders(process.env, process.cwd());

/** Before the tests, which skip what needs LVGL's sources where there are none. */
export async function bringLvgl(): Promise<void> {
  await bringLvglSources({
    folders,
    processes: childProcesses,
    repository: process.env.TARNWICK_LVGL_REPO,
    // An entry with a key is put into English with its parameters, and one without is printed as
    // it stands.
    log: (_, { message = '', messageKey, messageParams }) =>
      console.log(
        messageKey ? tFor('en-US')(messageKey, { ...messageParams, defaultValue: '' }) : message,
      ),
  });
}

/** After them. */
export function tellWhatWasSkipped(): void {
  const dir = lvglSourceDir(folders, defaultLvglVersion.id);
  if (isLvglSourceTree(dir)) return;
  console.log(`Skipped: LVGL source not found: ${dir}. No generated code was compiled or run.`);
}
