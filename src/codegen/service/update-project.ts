import { nowMs } from '../../base/clock.ts';
import type { FileDiffEntry, RegenReport } from '../../bridge/codegen-operations.ts';
import type { BuiltProject } from './build-project.ts';
import { readCodegenManifest, writeCodegenManifest } from './files/codegen-manifest.ts';
import { listCustomPaths } from './files/custom-files.ts';
import { buildDiffPayload, countLineChanges, statusOf } from './files/diff-payload.ts';
import type { FileChange } from './files/file-changes.ts';
import { backupHandEditedFiles, backupTimestamp, endsHandEdit } from './files/hand-edit-backups.ts';
import { fontPath } from './files/stale-files.ts';
import { findOutputChanges } from './output-changes.ts';
import { writeCode } from './write-code.ts';

export interface ProjectUpdate {
  readonly report: RegenReport;
  readonly diffFiles: readonly FileDiffEntry[];
  /** Files that were edited by hand, or may have been: a fresh clone doesn't know. */
  readonly backedUpFiles: readonly string[];
  /** Files that couldn't be backed up, and therefore stayed as they were. */
  readonly keptFiles: readonly string[];
}

/** Writes the code into the project, where the user may have edited what is replaced. */
export async function updateProject(
  built: BuiltProject,
  projectDir: string,
): Promise<ProjectUpdate> {
  const manifest = readCodegenManifest(projectDir);
  const changes = await findOutputChanges(built, projectDir);
  const edited = changes.filter((change) => endsHandEdit(change, manifest));
  const stamp = backupTimestamp(new Date(nowMs()));
  const { backupDir, failed } = await backupHandEditedFiles(projectDir, edited, stamp);

  const preservedCustom = await listCustomPaths(projectDir);
  const safe = changes.filter((change) => !failed.includes(change));
  const { removed, createdCustom } = await writeCode(built, projectDir, projectDir, safe);
  const { generatedFiles, fonts } = built;
  writeCodegenManifest(projectDir, generatedFiles, (fonts.fileNames ?? []).map(fontPath));

  const withStatus = (status: FileDiffEntry['status']) =>
    safe.filter((change) => statusOf(change) === status);
  const replaced = changes.filter((change) => statusOf(change) !== 'removed');
  return {
    diffFiles: buildDiffPayload(safe),
    backedUpFiles: pathsOf(edited.filter((change) => !failed.includes(change))),
    keptFiles: pathsOf(failed),
    report: {
      created: pathsOf(withStatus('created')),
      updated: withStatus('updated').map(countLineChanges),
      unchanged: generatedFiles.length - replaced.length,
      removed,
      preservedCustom,
      createdCustom,
      // Without a manifest nobody knows who changed them.
      modifiedByUser: manifest ? pathsOf(edited) : [],
      ...(backupDir && { backupDir }),
    },
  };
}

const pathsOf = (changes: readonly FileChange[]) => changes.map(({ relativePath }) => relativePath);
