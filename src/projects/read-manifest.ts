import { join } from 'node:path';
import { isRecord } from '../base/is-record.ts';
import { readTextIfThere } from '../platform/files/read-text-if-there.ts';

/** What comes with the application in a folder of its own. Without a manifest that is nothing. */
export async function readManifest<Entry>(
  folder: string,
  isEntry: (value: unknown) => value is Entry,
): Promise<readonly Entry[]> {
  const text = await readTextIfThere(join(folder, 'manifest.json'));
  if (text === undefined) return [];
  const json: unknown = JSON.parse(text);
  return Array.isArray(json) ? json.filter(isEntry) : [];
}

/** Whether a value has these texts, and the size of its archive. */
export const isArchiveEntry = (value: unknown, texts: readonly string[]): boolean =>
  isRecord(value) &&
  texts.every((key) => typeof value[key] === 'string') &&
  typeof value.sizeBytes === 'number';
