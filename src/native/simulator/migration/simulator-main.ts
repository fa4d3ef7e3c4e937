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
    return isComplete(completed) ? withNewFunctions(completed, newMain) : text;
  });
}

/** The main program for LVGL 9 has always had all of its steps. */
export function migrateV9SimulatorMain(migration: Migration, newMain: () => string): Promise<void> {
  return rewriteText(migration, file, (text) => withNewFunctions(text, newMain));
}

/** Functions that main programs have got since, with the lines after which they are called. */
const newFunctions = [
  {
    name: 'simulator_attach_console',
    args: '',
    after: /^([ \t]*)SetUnhandledExceptionFilter\(simulator_crash_filter\);$/m,
  },
  {
    name: 'simulator_report_click',
    args: 'message.message',
    after: /^([ \t]*)DispatchMessage\(&message\);$/m,
  },
];

/** Leaves alone what has another form than ours. */
function withNewFunctions(main: string, newMain: () => string): string {
  const start = /^int main\(/m;
  return newFunctions.reduce((text, { name, args, after }) => {
    if (text.includes(name) || !after.test(text) || !start.test(text)) return text;
    const source = new RegExp(`^/\\*.*\\nstatic void ${name}\\b[^]*?^}\\n`, 'm').exec(newMain());
    return text
      .replace(after, `$&\n$1${name}(${args});`)
      .replace(start, (line) => `${source?.[0]}\n${line}`);
  }, main);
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
