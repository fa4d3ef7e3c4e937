import { existsSync } from 'node:fs';
import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { nowMs } from '../../../base/clock.ts';
import { freeName } from '../../../model/naming/free-name.ts';
import { removeInside, writeInside } from '../../../platform/files/change-inside.ts';
import { isPlainFile } from '../../../platform/files/is-plain-file.ts';
import { resolveInside } from '../../../platform/files/resolve-inside.ts';
import type { MustStay } from '../conversions.ts';
import {
  type CodegenManifest,
  isChangedSince,
  isEditedSince,
  readCodegenManifest,
  type Replaced,
} from './codegen-manifest.ts';
import { isGeneratedText } from './generated-text.ts';
import { listFiles } from './list-files.ts';
import { isExported } from './storage-export.ts';
import { tryEach } from './try-each.ts';

const backupRoot = '.kz54/backup';
const keptBackups = 5;

/** What became of files that somebody may have edited. */
export interface HandEdits {
  /** From the project folder; absent when nothing was copied. */
  readonly backupDir?: string;
  readonly backedUpFiles: readonly string[];
  /** Files that couldn't be copied, and therefore stayed as they were. */
  readonly keptFiles: readonly string[];
}

/**
 * Copies what a generation replaces or deletes, unless an earlier one is known to have left it so.
 * All copies of a generation lie in one folder.
 */
export class HandEditBackup {
  readonly manifest: CodegenManifest;
  readonly #projectDir: string;
  readonly #name: string;
  readonly #backedUp: string[] = [];
  readonly #kept: string[] = [];
  readonly #converted = new Set<string>();

  constructor(projectDir: string) {
    this.#projectDir = projectDir;
    this.manifest = readCodegenManifest(projectDir);
    this.#name = freeName(backupTimestamp(new Date(nowMs())), (taken) =>
      existsSync(join(projectDir, backupRoot, taken)),
    );
  }

  /** Answers the changes that may be carried out. */
  async secure<Change extends Replaced>(changes: readonly Change[]): Promise<readonly Change[]> {
    const { done } = await tryEach(changes, (change) => this.#copy(change));
    this.#kept.push(...pathsOf(changes.filter((change) => !done.includes(change))));
    return done;
  }

  async #copy({ relativePath, old }: Replaced): Promise<void> {
    const isChanged = isExported(relativePath) ? isEditedSince : isChangedSince;
    if (!old || !isChanged(this.manifest, { relativePath, old })) return;
    await writeInside(this.#projectDir, `${backupRoot}/${this.#name}/${relativePath}`, old);
    this.#backedUp.push(relativePath);
  }

  /** For conversions, which write and delete a file as soon as they may. */
  readonly mustStay: MustStay = async (relativePath) => {
    const path = resolveInside(this.#projectDir, relativePath);
    const old = existsSync(path) ? await readFile(path) : undefined;
    const [secured] = await this.secure([{ relativePath, old }]);
    if (secured) this.#converted.add(relativePath);
    return !secured;
  };

  /** Files that conversions have written or deleted. */
  get convertedPaths(): readonly string[] {
    return [...this.#converted];
  }

  /** Makes room for later backups. */
  async finish(): Promise<HandEdits> {
    const backedUpFiles = this.#backedUp.toSorted();
    const hasCopies = backedUpFiles.length > 0;
    if (hasCopies) await pruneBackups(this.#projectDir, this.#name);
    return {
      ...(hasCopies && { backupDir: `${backupRoot}/${this.#name}` }),
      backedUpFiles,
      keptFiles: this.#kept,
    };
  }
}

/** The newest stays whatever its name: the clock may have been set back. */
async function pruneBackups(projectDir: string, newest: string): Promise<void> {
  const names = await readdir(join(projectDir, backupRoot)).catch(() => []);
  const older = names.filter((name) => name !== newest && backupName.test(name)).sort();
  for (const name of older.slice(0, 1 - keptBackups)) {
    const folder = `${backupRoot}/${name}`;
    if (await holdsOwnFiles(projectDir, folder).catch(() => true)) continue;
    await removeInside(projectDir, folder).catch(() => {});
  }
}

const backupName = /^\d{8}-\d{6}(_\d+)?$/;

/** Whether there is something that no generation makes again, of which this may be the only copy. */
async function holdsOwnFiles(projectDir: string, folder: string): Promise<boolean> {
  const root = join(projectDir, folder);
  for (const path of await listFiles(root, '.')) {
    if (path === lvglSettings || isExported(path)) continue;
    const file = join(root, path);
    if (!isPlainFile(file) || !isGeneratedText(path, await readFile(file))) return true;
  }
  return false;
}

/** LVGL's own file, which doesn't say who has filled it in. */
const lvglSettings = 'simulator/lv_conf_custom.h';

/** Local time as YYYYMMDD-HHMMSS. */
function backupTimestamp(date: Date): string {
  const day = [date.getFullYear(), date.getMonth() + 1, date.getDate()];
  const time = [date.getHours(), date.getMinutes(), date.getSeconds()];
  const digits = (numbers: number[]) =>
    numbers.map((number) => String(number).padStart(2, '0')).join('');
  return `${digits(day)}-${digits(time)}`;
}

export const pathsOf = (changes: readonly Replaced[]): readonly string[] =>
  changes.map(({ relativePath }) => relativePath);
