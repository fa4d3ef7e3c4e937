import { nowIso } from '../base/clock.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { withFileLock } from '../platform/files/file-lock.ts';
import { replaceFile } from '../platform/files/replace-file.ts';
import { prepareAutosaves } from './autosave.ts';
import { toProjectText } from './project-file.ts';

/**
 * Replaces the project file as a whole and stamps `modifiedAt`. `takenAt` is the time that the
 * project is from; without it, every autosave that was asked for earlier counts as older. Answers
 * what stands in the file.
 */
export async function saveProjectFile(
  project: ProjectDocument,
  filePath: string,
  takenAt = Infinity,
): Promise<string> {
  const projectInfo = { ...project.projectInfo, modifiedAt: nowIso() };
  const text = toProjectText({ ...project, projectInfo });
  return withFileLock(filePath, async () => {
    // The project matters more than what becomes of the copies beside it.
    const settleAutosaves = await prepareAutosaves(takenAt, filePath).catch(() => undefined);
    await replaceFile(filePath, text);
    await settleAutosaves?.().catch(() => {});
    return text;
  });
}
