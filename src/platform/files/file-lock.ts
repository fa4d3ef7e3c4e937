import { AsyncLocalStorage } from 'node:async_hooks';
import { sameFileKey } from './same-file.ts';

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
