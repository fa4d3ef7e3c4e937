import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { compareWithDisk } from '../../../platform/files/compare-with-disk.ts';
import { copyFileWhole } from '../../../platform/files/copy-file.ts';
import { isPlainFile } from '../../../platform/files/is-plain-file.ts';
import { replaceFile } from '../../../platform/files/replace-file.ts';
import { resolveInside } from '../../../platform/files/resolve-inside.ts';
import type { Migration } from './migration.ts';

/**
 * Changes a text file of the project if it exists and there is something to change. Line ends stay
 * as they are, and so does what the user may have written: it is kept beside the new file.
 */
export async function rewriteText(
  { projectDir, tell }: Migration,
  file: string,
  change: (text: string) => string,
): Promise<void> {
  const path = join(projectDir, file);
  if (!isPlainFile(path)) return;
  const stored = await readFile(path, 'utf8');
  const text = stored.replaceAll('\r\n', '\n');
  const changed = change(text);
  if (changed === text) return;
  const target = resolveInside(projectDir, file);
  const backup = isGenerated(file) ? undefined : await keepBackup(projectDir, file);
  await replaceFile(target, stored.includes('\r\n') ? changed.replaceAll('\n', '\r\n') : changed);
  tell(
    backup
      ? { messageKey: 'logs.compiler.fileUpdated', messageParams: { file, backup } }
      : { messageKey: 'logs.compiler.generatedFileUpdated', messageParams: { file } },
  );
}

/** The next generation writes it anew. */
const isGenerated = (file: string) => file.startsWith('generated/');

/** Earlier backups stay. One that holds the same is enough. */
async function keepBackup(projectDir: string, file: string): Promise<string> {
  const path = join(projectDir, file);
  for (let number = 1; ; number++) {
    const backup = `${file}.bak${number === 1 ? '' : number}`;
    const copy = join(projectDir, backup);
    if ((await copyFileWhole(path, copy)) || (await isSameFile(path, copy))) return backup;
  }
}

const isSameFile = async (path: string, other: string): Promise<boolean> =>
  (await compareWithDisk(other, await readFile(path))) === 'the same';
