import { readFile, stat } from 'node:fs/promises';

/** Nothing for a file that doesn't exist. Any other failure throws: there may be something to lose. */
export async function readTextIfThere(path: string): Promise<string | undefined> {
  try {
    // Whoever opens a pipe waits for good.
    if (!(await stat(path)).isFile()) throw new Error(`not a file: ${path}`);
    return await readFile(path, 'utf8');
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return undefined;
    throw error;
  }
}
