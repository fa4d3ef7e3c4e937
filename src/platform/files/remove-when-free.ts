import { rm } from 'node:fs/promises';

/**
 * Deletes a folder, or a file, if it is there. On Windows nothing goes that a program has open: one
 * that was just ended, a virus scanner or an indexer lets go in a moment.
 */
export const removeWhenFree = (path: string): Promise<void> =>
  rm(path, { recursive: true, force: true, maxRetries: 5 });
