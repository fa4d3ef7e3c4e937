import type { Migration } from './migration.ts';
import { replaceOnce } from './replace-once.ts';
import { rewriteText } from './rewrite-text.ts';

const file = 'simulator/main.c';

/** Brings simulator/main.c up to date. One that lacks too many steps is replaced, but only once. */
export async function migrateSimulatorMain(
  migration: Migration,
  newMain: () => string,
): Promise<void> {
  const isComplete = (text: string) => requiredSteps.every((step) => text.includes(step));
  await replaceOnce(migration, file, 'v8', (text) =>
    isComplete(withStartSteps(text)) ? text : newMain(),
  );
  await rewriteText(migration, file, (text) => {
    const completed = withStartSteps(text);
    return isComplete(completed) ? completed : text;
  });
}

// How the window looks is the user's to change.
const requiredSteps = [
  'lv_init()',
  'simulator_input_init',
  'lv_timer_set_period',
  'simulator_tick_inc_elapsed',
  'simulator_run_screenshot',
  'simulator_crash_filter',
  'ui_host_fs_mount',
];

const withStartSteps = (text: string) =>
  withDisplayBackground(withHostFiles(text.replace(/^[ \t]*orv_ui_init\(\);[ \t]*\n/gm, '')));

function withHostFiles(text: string): string {
  if (text.includes('ui_host_fs_mount')) return text;
  return text.replace(/^([ \t]*)lv_init\(\);.*$/m, '$&\n$1ui_host_fs_mount();');
}

function withDisplayBackground(text: string): string {
  if (text.includes('lv_disp_set_bg_opa')) return text;
  return text.replace(
    /^([ \t]*)lv_disp_drv_register\(&disp_drv\);/m,
    '$1lv_disp_t *disp = lv_disp_drv_register(&disp_drv);\n$1lv_disp_set_bg_opa(disp, LV_OPA_COVER);',
  );
}
