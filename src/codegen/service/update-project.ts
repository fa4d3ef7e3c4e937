/*
 * Brings a built project into its folder and reports what happened. The changes are found first,
 * then secured by the backup, written, entered in the manifest, and only then is the backup
 * finished.
 */
import type { FileDiffEntry, RegenReport } from '../../bridge/codegen-operations.ts';
import type { BuiltProject } from './build-project.ts';
import { addToCodegenManifest, isEditedSince } from './files/codegen-manifest.ts';
import { listCustomPaths } from './files/custom-files.ts';
import { buildDiffPayload, countLineChanges, statusOf } from './files/diff-payload.ts';
import { type HandEditBackup, type HandEdits, pathsOf } from './files/hand-edit-backups.ts';
import { findOutputChanges } from './output-changes.ts';
import { writeCode } from './write-code.ts';

export interface ProjectUpdate {
  readonly report: RegenReport;
  readonly diffFiles: readonly FileDiffEntry[];
  readonly handEdits: HandEdits;
}

/** Writes the code into the project, where the user may have edited what is replaced. */
export async function updateProject(
  built: BuiltProject,
  projectDir: string,
  backup: HandEditBackup,
): Promise<ProjectUpdate> {
  const { manifest } = backup;
  const changes = await findOutputChanges(built, projectDir, manifest);
  // This has to come before any writing, while the user's edits are still in place. Only what it
  // returns is written.
  const safe = await backup.secure(changes);

  // Listed before `writeCode`, which creates custom files that are missing; these would otherwise
  // count as preserved.
  const preservedCustom = await listCustomPaths(projectDir);
  const { removed, createdCustom } = await writeCode(built, projectDir, projectDir, safe, backup);

  addToCodegenManifest(
    projectDir,
    [...built.generatedFiles, ...built.hostFiles],
    backup.convertedPaths,
  );
  const handEdits = await backup.finish();

  const withStatus = (status: FileDiffEntry['status']) =>
    safe.filter((change) => statusOf(change) === status);
  // Removed files aren't among the generated ones, so they mustn't be subtracted. With 10
  // generated files, 2 created, 1 updated and 1 removed, 7 are unchanged.
  const replaced = changes.filter((change) => statusOf(change) !== 'removed');
  return {
    diffFiles: buildDiffPayload(safe),
    handEdits,
    report: {
      created: pathsOf(withStatus('created')),
      updated: withStatus('updated').map(countLineChanges),
      unchanged: built.generatedFiles.length - replaced.length,
      removed,
      preservedCustom,
      createdCustom,
      modifiedByUser: pathsOf(changes.filter((change) => isEditedSince(manifest, change))),
      ...(handEdits.backupDir && { backupDir: handEdits.backupDir }),
    },
  };
}
