import { readFile, rename } from 'node:fs/promises';
import { withFileLock } from './file-lock.ts';
import { replaceFile } from './replace-file.ts';

export type JsonMap = Readonly<Record<string, unknown>>;

/** A file that doesn't exist, or doesn't hold a map, reads as empty. Any other failure throws. */
export async function readJsonMap(path: string): Promise<JsonMap> {
  return parseMap(await readText(path)) ?? {};
}

/**
 * Reads, changes and writes the map as one step; the same map writes nothing. What stood in a file
 * that can't be understood is kept beside it as "<name>.bak".
 */
export async function changeJsonMap(
  path: string,
  change: (map: JsonMap) => JsonMap,
): Promise<JsonMap> {
  return withFileLock(path, async () => {
    const stored = parseMap(await readText(path));
    const map = stored ?? {};
    const changed = change(map);
    if (changed === map) return map;
    if (!stored) await rename(path, `${path}.bak`);
    await replaceFile(path, JSON.stringify(changed, null, 2));
    return changed;
  });
}

async function readText(path: string): Promise<string> {
  try {
    return await readFile(path, 'utf8');
  } catch (error) {
    // Only this error means that there is nothing to lose.
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return '{}';
    throw error;
  }
}

function parseMap(text: string): JsonMap | undefined {
  try {
    const value: unknown = JSON.parse(text.replace(/^\uFEFF/, ''));
    return isMap(value) ? value : undefined;
  } catch {
    return undefined;
  }
}

const isMap = (value: unknown): value is JsonMap =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
