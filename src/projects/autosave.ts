import { readFile, rename, rm, stat, utimes } from 'node:fs/promises';
import type { HostResult } from '../bridge/host-result.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { withFileLock } from '../platform/files/file-lock.ts';
import { orFailure } from '../platform/files/or-failure.ts';
import { replaceFile } from '../platform/files/replace-file.ts';
import { isProjectFilePath } from '../model/project/project-file-name.ts';
import { KnownContents } from './known-contents.ts';
import { parseProject, toProjectText } from './project-file.ts';

// The autosave file lies beside the project file and holds what the page had not saved yet.
// Whoever touches it holds the project file, so that all of it happens in the order of the calls.

/**
 * The copies that this host has written or offered to the user. Another editor that has the project
 * open writes its copies to the same place, and those are not ours to delete.
 */
const ownCopies = new KnownContents();

export interface AutosaveSnapshot {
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
      const text = toProjectText(project);
      await replaceFile(autosavePath(filePath), text);
      ownCopies.remember(autosavePath(filePath), text);
      await makeNewer(filePath);
      return { success: true };
    }),
  );
}

/** Finds changes that are newer than the project file. An autosave file without such is put aside. */
export async function readAutosave(filePath: string): Promise<AutosaveSnapshot | undefined> {
  if (!isProjectFilePath(filePath)) return undefined;
  try {
    return await withFileLock(filePath, () => readOrPutAside(filePath));
  } catch {
    // It stays where it is: what can't be read now may be all that is left of an afternoon's work.
    return undefined;
  }
}

async function readOrPutAside(filePath: string): Promise<AutosaveSnapshot | undefined> {
  const path = autosavePath(filePath);
  const [autosave, project] = await Promise.all([stat(path), stat(filePath)]);
  if (autosave.mtimeMs > project.mtimeMs) {
    const text = await readFile(path, 'utf8');
    const parsed = parseProject(text);
    if (parsed.success) {
      ownCopies.remember(path, text);
      return { data: parsed.data, savedAt: autosave.mtime };
    }
  }
  // Nobody asks for it any more, but it may hold what somebody misses later.
  const time = autosave.mtime.toISOString().replaceAll(/[:.]/g, '-');
  await rename(path, autosavePath(`${filePath}.${time}`));
  return undefined;
}

export async function clearAutosave(filePath: string): Promise<HostResult> {
  if (!isProjectFilePath(filePath)) return invalidPath;
  return orFailure(() =>
    withFileLock(filePath, async () => {
      await removeOwnCopy(filePath);
      return { success: true };
    }),
  );
}

/** Deletes what a save has made useless. Changes written after `takenAt` are not in it: they stay. */
export async function clearAutosaveUntil(takenAt: number, filePath: string): Promise<void> {
  if (!isProjectFilePath(filePath)) return;
  const autosave = await stat(autosavePath(filePath)).catch(() => undefined);
  if (!autosave) return;
  if (autosave.mtimeMs > takenAt) await makeNewer(filePath);
  else await removeOwnCopy(filePath);
}

async function removeOwnCopy(filePath: string): Promise<void> {
  const path = autosavePath(filePath);
  if (await ownCopies.isAsKnown(path)) await rm(path);
}

// Some file systems count the time in steps of two seconds.
const newerByMs = 2000;

/** The times of the two files are all that tells later which one is newer. */
async function makeNewer(filePath: string): Promise<void> {
  const path = autosavePath(filePath);
  const project = await stat(filePath).catch(() => undefined);
  if (!project || (await stat(path)).mtimeMs > project.mtimeMs) return;
  const time = new Date(project.mtimeMs + newerByMs);
  await utimes(path, time, time);
}

const autosavePath = (filePath: string) => `${filePath}.autosave`;

const invalidPath: HostResult = { success: false, error: 'Invalid project file path' };
