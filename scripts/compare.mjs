// npm run compare -- lv_bar lv_chart: lays what the editor draws beside what LVGL draws.
import { startVitest } from 'vitest/node';

process.env.COMPARED_TYPES = process.argv.slice(2).join(' ');
const vitest = await startVitest('test', [], {
  run: true,
  include: ['src/app/compare-previews.ts'],
  disableConsoleIntercept: true,
});
await vitest.close();
