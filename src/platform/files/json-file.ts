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

/**
 * What a JSON text from elsewhere means. A text of a few kilobytes can unpack to millions of brackets
 * that would hold up the whole program while they are read.
 */
export function parseJson(text: string): unknown {
  if (hasTooManyBrackets(text)) throw new Error('too many lists and records');
  // Some editors put a byte order mark before a text.
  return JSON.parse(text.replace(/^\uFEFF/, ''));
}

/** Far more than any design has. */
const limits = { levels: 100_000, opened: 2_000_000 } as const;

/** Looks at every character, so it compares numbers. */
function hasTooManyBrackets(text: string): boolean {
  let levels = 0;
  let opened = 0;
  let isInText = false;
  for (let at = 0; at < text.length; at++) {
    const char = text.charCodeAt(at);
    if (char === quote) isInText = !isInText;
    else if (isInText) {
      if (char === backslash) at++;
    } else if (char === openingBracket || char === openingBrace) {
      if (++levels > limits.levels || ++opened > limits.opened) return true;
    } else if (char === closingBracket || char === closingBrace) levels--;
  }
  return false;
}

const [quote, backslash, openingBracket, closingBracket, openingBrace, closingBrace] = Array.from(
  '"\\[]{}',
  (char) => char.charCodeAt(0),
);
