import { existsSync } from 'node:fs';
import { readdir } from 'node:fs/promises';
import { join } from 'node:path';
import { freeName } from '../../../model/naming/free-name.ts';
import { removeInside, writeInside } from '../../../platform/files/change-inside.ts';
import { type CodegenManifest, isAsGenerated } from './codegen-manifest.ts';
import type { FileChange } from './file-changes.ts';
import { tryEach } from './try-each.ts';

const backupRoot = '.kz54/backup';
const keptBackups = 5;

/** Whether a change would take away what the last generation is not known to have written. */
export function endsHandEdit(
  { relativePath, old }: FileChange,
  manifest: CodegenManifest | undefined,
): boolean {
  return old !== undefined && !isAsGenerated(manifest, relativePath, old);
}

export interface Backup {
  /** From the project folder; absent when nothing was copied. */
  readonly backupDir?: string;
  /** What couldn't be copied. */
  readonly failed: readonly FileChange[];
}

/** Copies files as they were before a change, into a folder of their own. */
export async function backupHandEditedFiles(
  projectDir: string,
  changes: readonly FileChange[],
  stamp: string,
): Promise<Backup> {
  const root = join(projectDir, backupRoot);
  const name = freeName(stamp, (taken) => existsSync(join(root, taken)));
  const backupDir = `${backupRoot}/${name}`;
  const { done } = await tryEach(changes, ({ relativePath, old = '' }) =>
    writeInside(projectDir, `${backupDir}/${relativePath}`, old),
  );
  const failed = changes.filter((change) => !done.includes(change));
  if (done.length === 0) return { failed };
  await pruneBackups(projectDir, name);
  return { backupDir, failed };
}

/** The newest stays whatever its name: the clock may have been set back. */
async function pruneBackups(projectDir: string, newest: string): Promise<void> {
  const names = await readdir(join(projectDir, backupRoot)).catch(() => []);
  const older = names.filter((name) => name !== newest && backupName.test(name)).sort();
  for (const name of older.slice(0, 1 - keptBackups)) {
    await removeInside(projectDir, `${backupRoot}/${name}`).catch(() => {});
  }
}

const backupName = /^\d{8}-\d{6}(_\d+)?$/;

/** Local time as YYYYMMDD-HHMMSS. */
export function backupTimestamp(date: Date): string {
  const day = [date.getFullYear(), date.getMonth() + 1, date.getDate()];
  const time = [date.getHours(), date.getMinutes(), date.getSeconds()];
  const digits = (numbers: number[]) =>
    numbers.map((number) => String(number).padStart(2, '0')).join('');
  return `${digits(day)}-${digits(time)}`;
}
