/*
 * Offers two tests for whether a project must be configured again: a hash over the build files,
 * the paths of the C sources and the LVGL library, and a comparison of file times. Neither stores
 * anything; the caller keeps the hash and compares it.
 */
import { createHash } from 'node:crypto';
import { existsSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { listFiles } from '../../../codegen/service/files/list-files.ts';
import { readTextIfThere } from '../../../platform/files/read-text-if-there.ts';

const cmakeLists = ['CMakeLists.txt', 'simulator/CMakeLists.txt'];

/** Changes with everything that CMake looks at when it writes the build file. */
export async function configureFingerprint(projectDir: string, lvglLibPath = ''): Promise<string> {
  const hash = createHash('sha1');
  for (const name of cmakeLists) {
    const path = join(projectDir, name);
    hash.update(name);
    hash.update((await readTextIfThere(path)) ?? '');
  }
  for (const folder of ['generated', 'custom']) {
    const paths = await listFiles(projectDir, folder);
    // Contents are left out, so editing a source file doesn't change the hash, but adding or
    // renaming one does.
    for (const path of paths) if (path.endsWith('.c')) hash.update(path);
  }
  hash.update(lvglLibPath);
  // Tells a library that has since appeared from one still absent at the same path.
  hash.update(existsSync(lvglLibPath) ? '1' : '0');
  return hash.digest('hex');
}

export function isBuildNinjaUpToDate(projectDir: string, buildDir: string): boolean {
  // Without build.ninja this is 0, older than any build file that exists.
  const written = modifiedMs(join(buildDir, 'build.ninja'));
  return cmakeLists.every((name) => written >= modifiedMs(join(projectDir, name)));
}

const modifiedMs = (path: string) => statSync(path, { throwIfNoEntry: false })?.mtimeMs ?? 0;
