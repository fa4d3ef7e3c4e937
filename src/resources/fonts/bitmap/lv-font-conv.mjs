// Runs LVGL's font converter in a process of its own. The arguments come in a file: the characters
// of a large font don't fit on a command line.
import { readFileSync } from 'node:fs';
import { run } from 'lv_font_conv/lib/cli.js';

const { files, settings } = JSON.parse(readFileSync(process.argv[1], 'utf8'));
// The converter quotes its command line in the C file, where paths and characters don't belong.
process.argv = ['', '', ...settings];
try {
  await run([...files, ...settings]);
} catch (error) {
  console.error(error.message);
  process.exitCode = 1;
}
