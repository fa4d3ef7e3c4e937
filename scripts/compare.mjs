// npm run compare -- lv_bar lv_chart: lays what the editor draws beside what LVGL draws.
import { startVitest } from 'vitest/node';

const vitest = await startVitest('test', [], {
  run: true,
  include: ['src/app/compare-previews.ts'],
  testNamePattern: process.argv
    .slice(2)
    .map((type) => `${type}$`)
    .join('|'),
});
await vitest.close();
