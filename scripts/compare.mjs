// npm run compare -- lv_bar lv_chart: lays what the editor draws beside what LVGL draws.
import { run } from './setup.mjs';

const names = process.argv.slice(2).map((type) => `${type}$`);
const vitest = ['run', '--config', 'vitest.browser.config.ts', 'widget-previews'];
run(process.execPath, ['node_modules/vitest/vitest.mjs', ...vitest, '-t', names.join('|')]);
