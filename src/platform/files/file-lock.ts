import { AsyncLocalStorage } from 'node:async_hooks';
import { resolve } from 'node:path';

/**
 * Lets one piece of work at a time have a file, in the order of the calls, so that reading,
 * changing and writing it is one step. Work that holds a file already may ask for it again.
 */
export async function withFileLock<T>(path: string, work: () => Promise<T>): Promise<T> {
  const file = sameFileKey(path);
  const held = heldFiles.getStore() ?? [];
  if (held.includes(file)) return work();

  const turn = (lastTurns.get(file) ?? Promise.resolve()).then(() =>
    heldFiles.run([...held, file], work),
  );
  const settled = turn.then(
    () => {},
    () => {},
  );
  lastTurns.set(file, settled);
  try {
    return await turn;
  } finally {
    if (lastTurns.get(file) === settled) lastTurns.delete(file);
  }
}

const lastTurns = new Map<string, Promise<void>>();
const heldFiles = new AsyncLocalStorage<readonly string[]>();

/** Windows takes `Demo.kzlvgl` and `demo.kzlvgl` for one file. */
export function sameFileKey(path: string): string {
  const absolute = resolve(path);
  return process.platform === 'win32' ? absolute.toLowerCase() : absolute;
}
