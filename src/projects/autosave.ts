import { readFile, rm, stat, utimes } from 'node:fs/promises';
import type { HostResult } from '../bridge/host-result.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { withFileLock } from '../platform/files/file-lock.ts';
import { orFailure } from '../platform/files/or-failure.ts';
import { replaceFile } from '../platform/files/replace-file.ts';
import { isProjectFilePath } from '../model/project/project-file-name.ts';
import { parseProject, toProjectText } from './project-file.ts';

// The autosave file lies beside the project file and holds what the page had not saved yet.
// Whoever touches it holds the project file, so that all of it happens in the order of the calls.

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
      await replaceFile(autosavePath(filePath), toProjectText(project));
      await makeNewer(filePath);
      return { success: true };
    }),
  );
}

/** Finds changes that are newer than the project file. An autosave file without such is deleted. */
export async function readAutosave(filePath: string): Promise<AutosaveSnapshot | undefined> {
  if (!isProjectFilePath(filePath)) return undefined;
  try {
    return await withFileLock(filePath, () => readOrDelete(filePath));
  } catch {
    // It stays where it is: what can't be read now may be all that is left of an afternoon's work.
    return undefined;
  }
}

async function readOrDelete(filePath: string): Promise<AutosaveSnapshot | undefined> {
  const path = autosavePath(filePath);
  const [autosave, project] = await Promise.all([stat(path), stat(filePath)]);
  if (autosave.mtimeMs > project.mtimeMs) {
    const parsed = parseProject(await readFile(path, 'utf8'));
    if (parsed.success) return { data: parsed.data, savedAt: autosave.mtime };
  }
  await rm(path);
  return undefined;
}

export async function clearAutosave(filePath: string): Promise<HostResult> {
  if (!isProjectFilePath(filePath)) return invalidPath;
  return orFailure(() =>
    withFileLock(filePath, async () => {
      await rm(autosavePath(filePath), { force: true });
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
  else await rm(autosavePath(filePath));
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
