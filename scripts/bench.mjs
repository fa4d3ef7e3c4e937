// npm run bench: one line a figure, how long something takes against a yardstick of this machine.
import { runnerImport } from 'vite';
import { setUp } from './setup.mjs';

setUp();
const { module } = await runnerImport('./src/testing/bench/figures.ts');
for (const { name, goal, measure } of module.figures) {
  const ratio = await measure();
  console.log(`${name.padEnd(64)} ${ratio.toFixed(3).padStart(8)}   goal ${goal}`);
}
process.exit();
