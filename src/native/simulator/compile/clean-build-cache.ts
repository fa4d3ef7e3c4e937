/*
 * Deletes the build folders of one project and reports which of them went and which stayed.
 * Folders that don't exist are left out first, then each of the others is removed by itself, so
 * one that fails doesn't keep the next from going.
 */
import { existsSync, rmSync } from 'node:fs';
import { isAbsolute, join } from 'node:path';
import type { CleanCacheResult } from '../../../bridge/build-operations.ts';
import { resolveEntryInside } from '../../../platform/files/change-inside.ts';
import type { UserLog } from '../user-log.ts';

/** Holds up everything else until it is done, so that no build starts in a vanishing folder. */
export function cleanBuildCache(projectDir: string, log: UserLog): CleanCacheResult {
  // A relative path would be resolved against the working directory of the process, and the
  // deletion would strike there.
  if (!isAbsolute(projectDir)) {
    const error = `projectPath must be absolute: ${projectDir}`;
    log('error', { message: error });
    return { success: false, error };
  }
  const present = cacheFolders.filter((folder) => existsSync(join(projectDir, folder)));
  // The filter does the deleting as it goes, so it must run once per folder and before `failed` is
  // worked out.
  const removed = present.filter((folder) => isRemoved(projectDir, folder));
  const failed = present.filter((folder) => !removed.includes(folder));
  if (failed.length > 0) {
    const dirs = failed.join(', ');
    log('error', { messageKey: 'logs.compiler.cleanFailed', messageParams: { dirs } });
    return { success: false, removed, failed, error: `failed to remove: ${dirs}` };
  }
  if (removed.length > 0) {
    const dirs = removed.join(', ');
    log('info', { messageKey: 'logs.compiler.cleaned', messageParams: { dirs } });
  } else {
    // Nothing to delete counts as success, with both lists empty.
    log('info', { messageKey: 'logs.compiler.cleanNothing' });
  }
  return { success: true, removed, failed };
}

const cacheFolders = ['simulator/build', 'simulator/.kz54/preview/build'];

function isRemoved(projectDir: string, folder: string): boolean {
  try {
    // A folder that is briefly held open is tried again up to three times. Whatever still throws,
    // the path check included, makes this folder a failed one.
    rmSync(resolveEntryInside(projectDir, folder), {
      recursive: true,
      maxRetries: 3,
      retryDelay: 100,
    });
    return true;
  } catch {
    return false;
  }
}
