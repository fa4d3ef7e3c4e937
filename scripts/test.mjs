// npm test: gets everything ready, then checks and tests it, at last in a real browser.
import { existsSync } from 'node:fs';
import { homedir } from 'node:os';
import { join } from 'node:path';
import { run, setUp } from './setup.mjs';

setUp([{ name: 'xvfb', programs: ['Xvfb'] }]);
run('npm', ['run', 'check']);
run('npm', ['run', 'test:browser']);

const external = process.env.TARNWICK_EXTERNAL ?? join(homedir(), '.local/share/tarnwick/external');
if (!existsSync(join(external, 'lvgl/8.3.11/lvgl-8.3.11/lvgl.h'))) {
  console.log(
    `Skipped: LVGL source not found: ${external}. No generated code was compiled or run.`,
  );
}
