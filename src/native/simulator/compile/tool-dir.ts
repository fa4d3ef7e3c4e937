/*
 * Looks for a MinGW folder that has both the programs and the files needed to compile and link,
 * judged only by whether they exist. Candidates are tried in order, the shipped one first, and
 * resolveToolDir throws when none is complete.
 */
import { existsSync, readdirSync } from 'node:fs';
import { dirname, join } from 'node:path';
import type { Folders } from '../../../platform/folders/folders.ts';
import type { BuildMachine } from '../build-machine.ts';

/** The MinGW that comes with the application; in the repository it may lie among the documents. */
export function resolveToolDir(folders: Folders, machine: BuildMachine): string {
  const shipped = join(folders.external, 'mingw64', 'bin');
  const documents = join(folders.application, '0_Doc', '04_mingw64');
  // Each subfolder may hold an unpacked archive, for example 0_Doc/04_mingw64/13.2/mingw64/bin.
  const unpacked = folders.isDevRun
    ? subfolders(documents).map((folder) => join(folder, 'mingw64', 'bin'))
    : [];
  const toolDir = [shipped, ...unpacked].find((dir) => isCompleteToolchain(dir, machine));
  if (toolDir) return toolDir;
  throw new Error(
    `MinGW toolchain is incomplete: ${shipped}. Missing runtime/link libraries or compiler frontends such as crt2.o, crtbegin.o, libgcc.a, libkernel32.a or cc1plus.exe. WinLibs (https://winlibs.com) has all of it: unpack its mingw64 folder into ${folders.external}.`,
  );
}

/** Half an unpacked archive often holds the programs, but not what they need. */
function isCompleteToolchain(toolDir: string, machine: BuildMachine): boolean {
  const { cmake, gcc, gxx, ninja, make } = machine;
  // The programs lie in bin; the rest is looked up from the folder above it.
  const root = dirname(toolDir);
  // GCC names the folders in there after its version, such as 13.2.0, so they have to be listed.
  const libraries = subfolders(join(root, 'lib', 'gcc', target));
  const frontends = subfolders(join(root, 'libexec', 'gcc', target));
  // Only the first folder with libgcc.a counts: crtbegin.o has to lie in the same one.
  const gccLibrary = libraries.find((folder) => holds(folder, 'libgcc.a'));
  return (
    holds(toolDir, cmake, gcc, gxx, ninja, make) &&
    holds(join(root, target, 'lib'), 'crt2.o', 'libkernel32.a') &&
    gccLibrary !== undefined &&
    holds(gccLibrary, 'crtbegin.o') &&
    frontends.some((folder) => holds(folder, 'cc1plus.exe'))
  );
}

const target = 'x86_64-w64-mingw32';

const holds = (folder: string, ...names: string[]): boolean =>
  names.every((name) => existsSync(join(folder, name)));

/**
 * A missing folder counts as empty, so a search there finds nothing instead of throwing.
 */
function subfolders(folder: string): string[] {
  return existsSync(folder) ? readdirSync(folder).map((name) => join(folder, name)) : [];
}
