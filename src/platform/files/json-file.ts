import { mkdir } from 'node:fs/promises';
import { dirname } from 'node:path';
import { withFileLock } from './file-lock.ts';
import { readTextIfThere } from './read-text-if-there.ts';
import { renameWhenFree, replaceFile } from './replace-file.ts';

/** What a file has to hold. */
export interface JsonContent<Value> {
  /** For a file that doesn't exist yet. */
  readonly empty: Value;
  /** Nothing for JSON of another kind. */
  accept(json: unknown): Value | undefined;
}

/** A file that doesn't exist, or holds something else, reads as empty. Any other failure throws. */
export async function readJsonFile<Value>(
  path: string,
  content: JsonContent<Value>,
): Promise<Value> {
  return (await readStored(path, content)) ?? content.empty;
}

/**
 * Reads, changes and writes as one step; the same value writes nothing. What stood in a file that
 * can't be understood is kept beside it as "<name>.bak".
 */
export async function changeJsonFile<Value>(
  path: string,
  content: JsonContent<Value>,
  change: (value: Value) => Value | Promise<Value>,
): Promise<Value> {
  return withFileLock(path, async () => {
    const stored = await readStored(path, content);
    const value = stored ?? content.empty;
    const changed = await change(value);
    if (changed === value) return value;
    if (stored === undefined) await renameWhenFree(path, `${path}.bak`);
    await mkdir(dirname(path), { recursive: true });
    await replaceFile(path, JSON.stringify(changed, null, 2));
    return changed;
  });
}

/** What the file holds. None when it can't be understood. */
async function readStored<Value>(
  path: string,
  content: JsonContent<Value>,
): Promise<Value | undefined> {
  const text = await readTextIfThere(path);
  if (text === undefined) return content.empty;
  try {
    return content.accept(parseJson(text));
  } catch {
    return undefined;
  }
}

/** Some editors put a byte order mark before a text. */
export const parseJson = (text: string): unknown => JSON.parse(text.replace(/^\uFEFF/, ''));
