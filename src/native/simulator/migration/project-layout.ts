import { existsSync } from 'node:fs';
import { mkdir, readdir } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { resolveEntryInside } from '../../../platform/files/change-inside.ts';
import { readTextIfThere } from '../../../platform/files/read-text-if-there.ts';
import { removeWhenFree } from '../../../platform/files/remove-when-free.ts';
import { renameWhenFree } from '../../../platform/files/replace-file.ts';
import { isSamePath, readCmakeCache } from '../compile/cmake-cache.ts';
import type { Migration } from './migration.ts';
import { oldLvglDir } from './simulator-cmake.ts';

/**
 * Older projects kept parts of the simulator elsewhere. What can't be moved stays, and so does what
 * the simulator's own build file doesn't name: firmware has folders of the same names.
 */
export async function migrateProjectLayout(migration: Migration): Promise<void> {
  const cmake = await readTextIfThere(join(migration.projectDir, 'simulator/CMakeLists.txt'));
  await moveOnce(migration, 'generated/lv_conf_custom.h', 'simulator/lv_conf_custom.h');
  if (cmake?.includes('-DLV_CONF_INCLUDE_SIMPLE')) {
    // The other one counts from now on, and this would only mislead its reader.
    await moveOnce(migration, 'generated/lv_conf.h', 'generated/lv_conf.h.bak');
  }
  if (cmake && oldLvglDir.test(cmake)) {
    await moveOnce(migration, 'third_party/lvgl', 'simulator/third_party/lvgl');
  }
  await deleteOldBuild(migration);
}

async function moveOnce({ projectDir, tell }: Migration, from: string, to: string): Promise<void> {
  if (!existsSync(join(projectDir, from)) || existsSync(join(projectDir, to))) return;
  try {
    const target = resolveEntryInside(projectDir, to);
    await mkdir(dirname(target), { recursive: true });
    await renameWhenFree(resolveEntryInside(projectDir, from), target);
    tell({ messageKey: 'logs.compiler.fileMoved', messageParams: { from, to } });
  } catch {
    // The build tells what it lacks.
  }
}

/** Deletes the folder in which older projects built the simulator, if there is nothing else in it. */
async function deleteOldBuild({ projectDir, tell }: Migration): Promise<void> {
  const folder = join(projectDir, 'build');
  const names = await readdir(folder).catch(() => []);
  const cache = await readCmakeCache(join(folder, 'CMakeCache.txt'));
  const isOfSimulator = isSamePath(
    cache.get('CMAKE_HOME_DIRECTORY'),
    join(projectDir, 'simulator'),
  );
  if (!isOfSimulator || !names.every((name) => buildOutput.test(name))) return;
  try {
    await removeWhenFree(folder);
    tell({ messageKey: 'logs.compiler.fileRemoved', messageParams: { file: 'build' } });
  } catch {
    // It is only in nobody's way.
  }
}

/** What CMake, its build tools and the build of the simulator leave in a folder. */
const buildOutput =
  /^(CMakeCache\.txt|CMakeFiles|cmake_install\.cmake|compile_commands\.json|Makefile|build\.ninja|\.ninja_.*|simulator(\.exe.*)?|.*\.a)$/;
