import { existsSync } from 'node:fs';
import { copyFile, readFile } from 'node:fs/promises';
import { rewriteText } from './rewrite-text.ts';

/** Brings simulator/main.c up to date. One that lacks too much is replaced, and kept as main.c.bak. */
export async function migrateSimulatorMain(path: string, newMain: () => string): Promise<void> {
  if (!existsSync(path)) return;
  const isOutdated = !isCurrent(withStartSteps(await readFile(path, 'utf8')));
  if (isOutdated) await copyFile(path, `${path}.bak`);
  await rewriteText(path, isOutdated ? newMain : withStartSteps);
}

const isCurrent = (text: string) =>
  requiredNames.every((name) => text.includes(name)) && !text.includes('WS_MINIMIZEBOX');

const requiredNames = [
  'lv_init()',
  'simulator_input_init',
  'lv_timer_set_period',
  'simulator_tick_inc_elapsed',
  'SIMULATOR_WINDOW_STYLE',
  'HWND_TOPMOST',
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
