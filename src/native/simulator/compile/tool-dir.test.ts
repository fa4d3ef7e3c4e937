/*
 * Builds two complete toolchains in a temporary folder, then breaks the shipped one, to check
 * which folder resolveToolDir picks.
 */
import { rmSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { createFolders } from '../../../platform/folders/folders.ts';
import { aTempFolder } from '../../../testing/temp-folder.ts';
import { writeFiles } from '../../../testing/write-files.ts';
import { windows } from '../build-machine.ts';
import { resolveToolDir } from './tool-dir.ts';

test('the toolchain is found where all of it lies', () => {
  const application = aTempFolder();
  const external = join(application, 'external');
  const unpacked = join(application, '0_Doc/04_mingw64/13.2');
  for (const folder of [external, unpacked]) writeFiles(join(folder, 'mingw64'), toolchain);
  const toolDir = (isDevRun: boolean) =>
    resolveToolDir({ ...createFolders({}, application), external, isDevRun }, windows);
  // Both are complete, and the shipped one is tried first.
  expect(toolDir(true)).toBe(join(external, 'mingw64/bin'));

  // One missing file makes a toolchain incomplete, though its programs are all there.
  rmSync(join(external, 'mingw64/lib/gcc/x86_64-w64-mingw32/13.2.0/crtbegin.o'));
  expect(toolDir(true)).toBe(join(unpacked, 'mingw64/bin'));
  // Outside a development run the documents aren't searched, so the complete copy there doesn't
  // help.
  expect(() => toolDir(false)).toThrow(
    `MinGW toolchain is incomplete: ${join(external, 'mingw64/bin')}.`,
  );
});

/**
 * Only the presence of these files is checked, so they may be empty. Tests run after the module
 * has loaded, which lets this constant stand below its use.
 */
const toolchain = Object.fromEntries(
  [
    'bin/cmake.exe',
    'bin/gcc.exe',
    'bin/g++.exe',
    'bin/ninja.exe',
    'bin/mingw32-make.exe',
    'x86_64-w64-mingw32/lib/crt2.o',
    'x86_64-w64-mingw32/lib/libkernel32.a',
    'lib/gcc/x86_64-w64-mingw32/13.2.0/libgcc.a',
    'lib/gcc/x86_64-w64-mingw32/13.2.0/crtbegin.o',
    'libexec/gcc/x86_64-w64-mingw32/13.2.0/cc1plus.exe',
  ].map((path) => [path, '']),
);
