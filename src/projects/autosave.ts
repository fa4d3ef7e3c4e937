import { createHash } from 'node:crypto';
import { existsSync, unwatchFile, watchFile } from 'node:fs';
import { readdir, readFile, rm, stat, utimes } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { nowMs } from '../base/clock.ts';
import type { HostResult } from '../bridge/host-result.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { isProjectFilePath } from '../model/project/project-file-name.ts';
import { withFileLock } from '../platform/files/file-lock.ts';
import { orFailure } from '../platform/files/or-failure.ts';
import { readTextIfThere } from '../platform/files/read-text-if-there.ts';
import { renameWhenFree, replaceFile } from '../platform/files/replace-file.ts';
import { sameFileKey, sameNameKey } from '../platform/files/same-file.ts';
import { KnownContents } from './known-contents.ts';
import { parseProject, projectTimeOf, toProjectText } from './project-file.ts';

// An autosave file lies beside the project file and holds what a page had not saved yet. Another
// editor that has the same project open has a copy of its own there, under another name.
// Whoever touches one holds the project file, so that all of it happens in the order of the calls.

/**
 * The copies that this host has written or offered to the user. All others belong to somebody who
 * may still need them: they are neither replaced nor deleted.
 */
const ownCopies = new KnownContents();

export interface AutosaveSnapshot {
  readonly path: string;
  readonly data: ProjectDocument;
  readonly savedAt: Date;
}

export async function writeAutosave(
  project: ProjectDocument,
  filePath: string,
): Promise<HostResult> {
  if (!isProjectFilePath(filePath)) return invalidPath;
  return orFailure(() =>
    withFileLock(filePath, async () => {
      await writeCopy(toProjectText(project), filePath);
      return { success: true };
    }),
  );
}

async function writeCopy(text: string, filePath: string): Promise<void> {
  const older = await ownCopiesOf(filePath);
  const usual = autosavePath(filePath);
  const isFree = !existsSync(usual) || older.includes(usual);
  const path = isFree ? usual : besidePath(filePath, thisHost);
  await replaceFile(path, text);
  ownCopies.remember(path, text);
  await makeNewer(path, filePath);
  await removeCopies(older.filter((other) => other !== path));
  guardCopy(path, () => bringBack(path, text, filePath));
  lastPaths.set(sameFileKey(filePath), path);
}

const lastPaths = new Map<string, string>();

/** The copy that this host has written last. */
export const lastAutosavePath = (filePath: string): string | undefined =>
  lastPaths.get(sameFileKey(filePath));

const guardIntervalMs = 2000;

/**
 * Restores a copy that goes missing: others are offered it, too, and may discard it while the page
 * is still at work.
 */
function guardCopy(path: string, restore: () => Promise<void>): void {
  unwatchFile(path);
  watchFile(path, { persistent: false, interval: guardIntervalMs }, () => void restore());
}

function bringBack(path: string, text: string, filePath: string): Promise<void> {
  return withFileLock(filePath, async () => {
    const isNeeded = ownCopies.findDigest(path) !== undefined && existsSync(filePath);
    if (isNeeded && !(await ownCopies.isAsKnown(path))) await writeCopy(text, filePath);
  }).catch(() => {});
}

export interface AutosaveSearch {
  /** Comes before all others. */
  readonly preferred?: string;
  /** Every copy is better than the project file, also an older one. */
  readonly isFileDamaged?: boolean;
  /** The user has declined these. */
  readonly except?: ReadonlySet<string>;
  /** Gets the new path of a copy that nobody will be offered any more. */
  readonly onPutAside?: (path: string) => void;
}

/** Finds the last changes that are newer than the project file. An older copy is put aside. */
export async function readAutosave(
  filePath: string,
  search: AutosaveSearch = {},
): Promise<AutosaveSnapshot | undefined> {
  if (!isProjectFilePath(filePath)) return undefined;
  try {
    return await withFileLock(filePath, () => readOrPutAside(filePath, search));
  } catch {
    // It stays where it is: what can't be read now may be all that is left of an afternoon's work.
    return undefined;
  }
}

async function readOrPutAside(
  filePath: string,
  { preferred, isFileDamaged, except, onPutAside }: AutosaveSearch,
): Promise<AutosaveSnapshot | undefined> {
  const projectTime = isFileDamaged ? 0 : (await stat(filePath)).mtimeMs;
  const copies = await copiesBeside(filePath, projectTime);
  const isPreferred = ({ path }: Copy) =>
    preferred !== undefined && sameFileKey(path) === sameFileKey(preferred);
  const inOrder = [...copies.filter(isPreferred), ...copies.filter((copy) => !isPreferred(copy))];
  for (const { path, savedAt, isNewer } of inOrder) {
    if (except?.has(path)) continue;
    const text = isNewer ? await readFile(path, 'utf8') : '';
    const parsed = parseProject(text);
    if (parsed.success) {
      ownCopies.remember(path, text);
      return { path, data: parsed.data, savedAt: projectTimeOf(parsed.data) ?? savedAt };
    }
    if (path !== autosavePath(filePath)) continue;
    // Nobody asks for it any more, but it may hold what somebody misses later.
    const aside = besidePath(filePath, savedAt);
    await renameWhenFree(path, aside);
    onPutAside?.(aside);
  }
  return undefined;
}

/**
 * For a project that is opened without asking. The changes that are newer than its file stay where
 * they are until somebody asks for them, whatever is written from now on. Answers the last of them.
 */
export async function leaveAutosaves(filePath: string): Promise<string | undefined> {
  if (!isProjectFilePath(filePath)) return undefined;
  return withFileLock(filePath, async () => {
    const { mtimeMs: projectTime } = await stat(filePath);
    const newer = (await copiesBeside(filePath, projectTime)).filter(({ isNewer }) => isNewer);
    for (const { path } of newer) {
      unwatchFile(path);
      ownCopies.forget(path);
    }
    return newer[0]?.path;
  }).catch(() => undefined);
}

/** A damaged project file keeps its copies: until it is saved anew, they are all that is left of it. */
export async function clearAutosave(filePath: string): Promise<HostResult> {
  if (!isProjectFilePath(filePath)) return invalidPath;
  return orFailure(() =>
    withFileLock(filePath, async () => {
      const text = await readTextIfThere(filePath);
      const isDamaged = text !== undefined && !parseProject(text).success;
      if (!isDamaged) await removeCopies(await ownCopiesOf(filePath));
      return { success: true };
    }),
  );
}

/**
 * A folder that was moved has taken the copies of its project along. The page that wrote them saves
 * the project there now, and needs them no more than it would have at the old place.
 */
export async function followMovedCopies(oldPath: string, filePath: string): Promise<void> {
  for (const path of await autosavePathsOf(filePath)) {
    const digest = ownCopies.findDigest(join(dirname(oldPath), basename(path)));
    if (digest) ownCopies.rememberDigest(path, digest);
  }
}

/**
 * For a save of what the page showed at `takenAt`, which makes its earlier copies useless. The
 * changes in the others are not in the new project file: they stay newer than it. Call it before the
 * file is written, and the answer afterwards.
 */
export async function prepareAutosaves(
  takenAt: number,
  filePath: string,
): Promise<() => Promise<void>> {
  if (!isProjectFilePath(filePath)) return async () => {};
  const projectTime = existsSync(filePath) ? (await stat(filePath)).mtimeMs : 0;
  const copies = await copiesBeside(filePath, projectTime);
  const own = await ownCopiesOf(filePath);
  const isUseless = ({ path, savedAt }: Copy) => own.includes(path) && savedAt.getTime() <= takenAt;
  return async () => {
    await removeCopies(copies.filter(isUseless).map(({ path }) => path));
    for (const copy of copies) {
      if (copy.isNewer && !isUseless(copy)) await makeNewer(copy.path, filePath);
    }
  };
}

interface Copy {
  readonly path: string;
  readonly savedAt: Date;
  /** Than the project file. */
  readonly isNewer: boolean;
}

/** The last one comes first. */
async function copiesBeside(filePath: string, projectTime: number): Promise<readonly Copy[]> {
  const copies = await Promise.all(
    (await autosavePathsOf(filePath)).map(async (path) => {
      const { mtime, mtimeMs } = await stat(path);
      return { path, savedAt: mtime, isNewer: mtimeMs > projectTime };
    }),
  );
  return copies.sort((a, b) => b.savedAt.getTime() - a.savedAt.getTime());
}

async function ownCopiesOf(filePath: string): Promise<readonly string[]> {
  const paths = await autosavePathsOf(filePath);
  const areOwn = await Promise.all(paths.map((path) => ownCopies.isAsKnown(path)));
  return paths.filter((_, index) => areOwn[index]);
}

async function removeCopies(paths: readonly string[]): Promise<void> {
  for (const path of paths) {
    unwatchFile(path);
    ownCopies.forget(path);
    await rm(path, { force: true });
  }
}

// Some file systems count the time in steps of two seconds.
const newerByMs = 2000;

/** The times of the two files are all that tells later which one is newer. */
async function makeNewer(path: string, filePath: string): Promise<void> {
  const project = await stat(filePath).catch(() => undefined);
  if (!project || (await stat(path)).mtimeMs > project.mtimeMs) return;
  const time = new Date(project.mtimeMs + newerByMs);
  await utimes(path, time, time);
}

const autosaveSuffix = '.autosave';

const autosavePath = (filePath: string) => copyStart(filePath) + autosaveSuffix;

/** Where a copy lies whose usual place is needed, or taken. */
const besidePath = (filePath: string, time: Date) =>
  `${copyStart(filePath)}.${time.toISOString().replaceAll(/[:.]/g, '-')}${autosaveSuffix}`;

/** With a time and the ending, such a name fills the 255 bytes that file systems allow. */
const longestNameBytes = 221;

/** What the paths of all copies begin with. A digest stands for the end of a long name. */
function copyStart(filePath: string): string {
  const name = basename(filePath);
  if (Buffer.byteLength(name) <= longestNameBytes) return filePath;
  const digest = createHash('sha1').update(sameNameKey(name)).digest('hex');
  return join(dirname(filePath), `${[...name].slice(0, 40).join('')}.${digest}`);
}

/** Tells the copies of two hosts apart. */
const thisHost = new Date(nowMs());

async function autosavePathsOf(filePath: string): Promise<readonly string[]> {
  const folder = dirname(filePath);
  const start = basename(copyStart(filePath));
  const entries = await readdir(folder, { withFileTypes: true });
  return entries
    .filter((entry) => entry.isFile() && isCopyOf(filePath, entry.name))
    .map(({ name }) => join(folder, start + name.slice(start.length)));
}

/** Whether a file beside a project holds unsaved changes of some project. */
export const isCopyName = (name: string): boolean => name.endsWith(autosaveSuffix);

/** Whether a file beside this project holds unsaved changes of it. */
export const isCopyOf = (filePath: string, name: string): boolean =>
  isCopyName(name) &&
  sameNameKey(name).startsWith(sameNameKey(`${basename(copyStart(filePath))}.`));

const invalidPath: HostResult = { success: false, error: 'Invalid project file path' };
