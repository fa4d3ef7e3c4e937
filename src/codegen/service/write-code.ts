import { lstatSync } from 'node:fs';
import { join } from 'node:path';
import type { GeneratedFile } from '../../bridge/codegen-operations.ts';
import { assertNotMoved } from '../../platform/files/change-inside.ts';
import { resolveInside } from '../../platform/files/resolve-inside.ts';
import type { BuiltProject } from './build-project.ts';
import { diffFiles, type FileChange, writeFiles } from './files/file-changes.ts';
import { pruneStaleHostFiles, removeStaleFiles } from './files/stale-files.ts';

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
  { customFiles, hostFiles }: BuiltProject,
  projectDir: string,
  outputDir: string,
  changes: readonly FileChange[],
): Promise<WrittenCode> {
  await assertNotMoved(projectDir);
  const created = missingFiles(customFiles, projectDir);
  await writeFiles([
    ...created,
    ...diffFiles(hostFiles, projectDir),
    ...changes.filter((change) => change.content !== undefined),
  ]);
  const stale = changes.filter((change) => change.content === undefined);
  const removed = await removeStaleFiles(outputDir, stale);
  await pruneStaleHostFiles(
    projectDir,
    hostFiles.map(({ relativePath }) => relativePath),
  );
  return { removed, createdCustom: created.map(({ relativePath }) => relativePath) };
}

/** Whatever stands in a file's place stays, also a link that leads nowhere. */
function missingFiles(files: readonly GeneratedFile[], projectDir: string): readonly FileChange[] {
  return files
    .filter((file) => !lstatSync(join(projectDir, file.relativePath), { throwIfNoEntry: false }))
    .map((file) => ({ ...file, path: resolveInside(projectDir, file.relativePath) }));
}
