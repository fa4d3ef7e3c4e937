// npm run bench: one line a figure, how long something takes against a yardstick of this machine.
// npm run bench -- start drag: only figures with one of these words in their names.
import { runnerImport } from 'vite';
import { setUp } from './setup.mjs';

setUp();
const { module } = await runnerImport('./src/testing/bench/figures.ts');
const words = process.argv.slice(2);
const isAsked = ({ name }) => words.length === 0 || words.some((word) => name.includes(word));
for (const { name, goal, measure } of module.figures.filter(isAsked)) {
  try {
    const ratio = await measure();
    console.log(`${name.padEnd(64)} ${ratio.toFixed(3).padStart(8)}   goal ${goal}`);
  } catch (error) {
    console.log(`${name}: ${error.message}`);
    process.exitCode = 1;
  }
}
process.exit();
