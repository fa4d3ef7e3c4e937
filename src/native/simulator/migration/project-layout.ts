import { existsSync } from 'node:fs';
import { readdir } from 'node:fs/promises';
import { join } from 'node:path';
import { resolveEntryInside } from '../../../platform/files/change-inside.ts';
import { removeWhenFree } from '../../../platform/files/remove-when-free.ts';
import { renameWhenFree } from '../../../platform/files/replace-file.ts';
import type { Migration } from './migration.ts';

/** Older projects kept parts of the simulator elsewhere. What can't be moved stays. */
export async function migrateProjectLayout(migration: Migration): Promise<void> {
  await moveOnce(migration, 'generated/lv_conf_custom.h', 'simulator/lv_conf_custom.h');
  await moveOnce(migration, 'third_party', 'simulator/third_party');
  await deleteOldBuild(migration);
}

async function moveOnce({ projectDir, tell }: Migration, from: string, to: string): Promise<void> {
  if (!existsSync(join(projectDir, from)) || existsSync(join(projectDir, to))) return;
  try {
    await renameWhenFree(resolveEntryInside(projectDir, from), resolveEntryInside(projectDir, to));
    tell({ messageKey: 'logs.compiler.fileMoved', messageParams: { from, to } });
  } catch {
    // The build tells what it lacks.
  }
}

/**
 * Deletes the simulator's own build folder: firmware may be built in one of the same name, also by
 * CMake.
 */
async function deleteOldBuild({ projectDir, tell }: Migration): Promise<void> {
  const folder = join(projectDir, 'build');
  const names = await readdir(folder).catch(() => []);
  if (!names.some((name) => simulatorOutput.includes(name))) return;
  try {
    await removeWhenFree(folder);
    tell({ messageKey: 'logs.compiler.fileRemoved', messageParams: { file: 'build' } });
  } catch {
    // It is only in nobody's way.
  }
}

const simulatorOutput = ['simulator.exe', 'simulator'];
