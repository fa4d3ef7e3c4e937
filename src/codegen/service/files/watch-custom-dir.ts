import { existsSync, type FSWatcher, watch } from 'node:fs';
import { findBelow } from '../../../platform/files/resolve-inside.ts';

/** Long enough that saving several files is one change. */
const quietMs = 200;

/**
 * Tells when something has changed under custom/, until the returned function is called. A folder
 * that doesn't exist yet is not waited for, and a link out of the project not followed.
 */
export function watchCustomDir(projectDir: string, onChange: () => void): () => void {
  let timer: NodeJS.Timeout | undefined;
  const watcher = openWatcher(findBelow(projectDir, 'custom'), () => {
    clearTimeout(timer);
    timer = setTimeout(onChange, quietMs);
  });
  return () => {
    clearTimeout(timer);
    watcher?.close();
  };
}

/** Without a watcher the user still gets the changes by opening the code again. */
function openWatcher(dir: string | undefined, onEvent: () => void): FSWatcher | undefined {
  if (!dir || !existsSync(dir)) return undefined;
  try {
    return watch(dir, { recursive: true }, onEvent).on('error', () => {});
  } catch {
    return undefined;
  }
}
