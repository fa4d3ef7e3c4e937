import type { BuiltProject } from './build-project.ts';
import { diffFiles, type FileChange } from './files/file-changes.ts';
import { findStaleFiles } from './files/stale-files.ts';

/** What the code of a project changes in the folder that it is generated into. */
export async function findOutputChanges(
  { generatedFiles, fonts }: BuiltProject,
  outputDir: string,
): Promise<readonly FileChange[]> {
  const paths = generatedFiles.map(({ relativePath }) => relativePath);
  return [
    ...diffFiles(generatedFiles, outputDir),
    ...(await findStaleFiles(outputDir, paths, fonts.fileNames)),
  ];
}
