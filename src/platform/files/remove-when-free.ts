import { rm, unlink } from 'node:fs/promises';

/**
 * Deletes a folder, or a file, if it is there. On Windows nothing goes that a program has open: one
 * that was just ended, a virus scanner or an indexer lets go in a moment.
 */
export async function removeWhenFree(path: string): Promise<void> {
  try {
    await rm(path, { recursive: true, force: true, maxRetries: 5 });
  } catch (error) {
    if (!isNoFolder(error)) throw error;
    // So `rm` answers for a file that may not be deleted. This says why.
    await unlink(path);
  }
}

const isNoFolder = (error: unknown): boolean =>
  error instanceof Error && 'code' in error && error.code === 'ENOTDIR';
