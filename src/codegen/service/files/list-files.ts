import { existsSync } from 'node:fs';
import { readdir } from 'node:fs/promises';
import { join, relative, sep } from 'node:path';

/**
 * All files below a folder, sorted, by their path from `root`. Links are listed, not followed, and so
 * are folders that can't be opened.
 */
export async function listFiles(root: string, folder: string): Promise<readonly string[]> {
  const dir = join(root, folder);
  if (!existsSync(dir)) return [];
  const paths = await filesBelow(dir);
  return paths.map((path) => relative(root, path).replaceAll(sep, '/')).sort();
}

async function filesBelow(dir: string): Promise<readonly string[]> {
  const entries = await readdir(dir, { withFileTypes: true });
  const paths = entries.map((entry) => {
    const path = join(dir, entry.name);
    return entry.isDirectory() ? filesBelow(path).catch(() => [path]) : [path];
  });
  return (await Promise.all(paths)).flat();
}
