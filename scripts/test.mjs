// npm test: gets everything ready, then checks and tests it, at last in a real browser.
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { delimiter, join } from 'node:path';
import { run, setUp } from './setup.mjs';

setUp([
  { name: 'xvfb', programs: ['Xvfb'] },
  // Boards have other compilers than PCs, and less memory.
  { name: 'gcc-arm-none-eabi', programs: ['arm-none-eabi-gcc'] },
  { name: 'libnewlib-arm-none-eabi', programs: ['/usr/lib/arm-none-eabi/include/stdio.h'] },
  { name: 'qemu-user', programs: ['qemu-arm'] },
  { name: 'ccache', programs: ['ccache'] },
]);
compileOnce();
// Only now is it certain that the packages are there.
const { runnerImport } = await import('vite');
const { module: lvgl } = await runnerImport('./src/testing/bring-lvgl.ts');
await lvgl.bringLvgl();

const notes = mkdtempSync(join(tmpdir(), 'tarnwick-tests-'));
const repeated = join(notes, 'repeated.txt');
writeFileSync(repeated, '');
process.env.TARNWICK_REPEATED_TESTS = repeated;
process.on('exit', () => {
  const tests = readFileSync(repeated, 'utf8');
  if (tests) console.log(`\nPassed only when tried again:\n${tests}`);
  rmSync(notes, { recursive: true });
});

run('npm', ['run', 'check']);
// Compilers want all processors, and Wine mostly waits.
run('node', ['scripts/side-by-side.mjs', 'test:compile', 'test:windows']);
run('npm', ['run', 'test:browser']);
lvgl.tellWhatWasSkipped();

/** Many tests compile LVGL, mostly the same lines in another folder. */
function compileOnce() {
  process.env.PATH = `/usr/lib/ccache${delimiter}${process.env.PATH}`;
  process.env.CMAKE_C_COMPILER_LAUNCHER = 'ccache';
  process.env.CCACHE_BASEDIR = '/';
  process.env.CCACHE_NOHASHDIR = 'true';
  process.env.CCACHE_ABSSTDERR = 'true';
  // The settings of LVGL are written just before.
  process.env.CCACHE_SLOPPINESS = 'include_file_ctime,include_file_mtime';
}
