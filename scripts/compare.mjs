// npm run compare -- lv_bar lv_chart: lays what the editor draws beside what LVGL draws.
// npm run compare -- settings lv_btn v9.6.0 border: does so for each setting, or for those with a word.
import { startVitest } from 'vitest/node';

const asked = process.argv.slice(2);
const what = asked[0] === 'settings' ? asked.shift() : 'previews';
process.env.COMPARED = asked.join('\n');
const vitest = await startVitest('test', [], {
  run: true,
  // It would add all tests.
  config: false,
  include: [`src/app/compare-${what}.ts`],
  disableConsoleIntercept: true,
});
await vitest.close();
