// npm test: gets everything ready, then checks and tests it, at last in a real browser.
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, openSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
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
await compileBesideWindows();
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

/** Compilers want all processors, and Wine mostly waits. What it has to say comes afterwards. */
async function compileBesideWindows() {
  const output = join(notes, 'windows.txt');
  const file = openSync(output, 'w');
  const programs = [
    spawn('npm run test:compile', { shell: true, stdio: 'inherit' }),
    spawn(process.execPath, ['scripts/on-windows.mjs'], { stdio: ['ignore', file, file] }),
  ];
  const ends = await Promise.all(programs.map((program) => once(program, 'exit')));
  console.log(`\nOn Windows:\n${readFileSync(output, 'utf8')}`);
  if (ends.some(([code]) => code !== 0)) process.exit(1);
}
