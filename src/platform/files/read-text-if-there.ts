import { readFile } from 'node:fs/promises';

/** Nothing for a file that doesn't exist. Any other failure throws: there may be something to lose. */
export async function readTextIfThere(path: string): Promise<string | undefined> {
  try {
    return await readFile(path, 'utf8');
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return undefined;
    throw error;
  }
}
