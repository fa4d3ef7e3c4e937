// npm test: gets everything ready, then checks and tests it, at last in a real browser.
import { delimiter } from 'node:path';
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
run('npm', ['run', 'check']);
run('node', ['scripts/on-windows.mjs']);
run('npm', ['run', 'test:browser']);
lvgl.tellWhatWasSkipped();

/** Many tests compile LVGL, mostly the same lines in another folder. */
function compileOnce() {
  process.env.PATH = `/usr/lib/ccache${delimiter}${process.env.PATH}`;
  process.env.CCACHE_BASEDIR = '/';
  process.env.CCACHE_NOHASHDIR = 'true';
  process.env.CCACHE_ABSSTDERR = 'true';
  // The settings of LVGL are written just before.
  process.env.CCACHE_SLOPPINESS = 'include_file_ctime,include_file_mtime';
}
