import { lstatSync } from 'node:fs';
import { join } from 'node:path';
import type { GeneratedFile } from '../../bridge/codegen-operations.ts';
import { assertNotMoved } from '../../platform/files/change-inside.ts';
import { resolveInside } from '../../platform/files/resolve-inside.ts';
import type { BuiltProject } from './build-project.ts';
import { type FileChange, writeFiles } from './files/file-changes.ts';
import type { HandEditBackup } from './files/hand-edit-backups.ts';
import { removeStaleFiles } from './files/stale-files.ts';
import { findHostChanges } from './output-changes.ts';

export interface WrittenCode {
  /** What has gone from the output folder; a folder ends in a slash. */
  readonly removed: readonly string[];
  readonly createdCustom: readonly string[];
}

/**
 * Carries out the changes of an output folder. The user's code and the simulator's files belong
 * into the project, also when another folder gets the rest.
 */
export async function writeCode(
  built: BuiltProject,
  projectDir: string,
  outputDir: string,
  changes: readonly FileChange[],
  backup: HandEditBackup,
): Promise<WrittenCode> {
  await assertNotMoved(projectDir);
  const created = missingFiles(built.customFiles, projectDir);
  const hostChanges = await backup.secure(
    await findHostChanges(built, projectDir, backup.manifest),
  );
  const isWritten = (change: FileChange) => change.content !== undefined;
  const isRemoved = (change: FileChange) => change.content === undefined;
  await writeFiles([...created, ...hostChanges.filter(isWritten), ...changes.filter(isWritten)]);
  const removed = await removeStaleFiles(outputDir, changes.filter(isRemoved));
  await removeStaleFiles(projectDir, hostChanges.filter(isRemoved));
  return { removed, createdCustom: created.map(({ relativePath }) => relativePath) };
}

/** Whatever stands in a file's place stays, also a link that leads nowhere. */
function missingFiles(files: readonly GeneratedFile[], projectDir: string): readonly FileChange[] {
  return files
    .filter((file) => !lstatSync(join(projectDir, file.relativePath), { throwIfNoEntry: false }))
    .map((file) => ({ ...file, path: resolveInside(projectDir, file.relativePath) }));
}
