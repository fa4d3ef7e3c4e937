import { existsSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { replaceFile } from '../../../platform/files/replace-file.ts';

/** Changes a text file if it exists and there is something to change. Line ends stay as they are. */
export async function rewriteText(path: string, change: (text: string) => string): Promise<void> {
  if (!existsSync(path)) return;
  const stored = await readFile(path, 'utf8');
  const text = stored.replaceAll('\r\n', '\n');
  const changed = change(text);
  if (changed === text) return;
  await replaceFile(path, stored.includes('\r\n') ? changed.replaceAll('\n', '\r\n') : changed);
}
