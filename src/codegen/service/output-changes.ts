import type { BuiltProject } from './build-project.ts';
import type { CodegenManifest } from './files/codegen-manifest.ts';
import { diffFiles, type FileChange } from './files/file-changes.ts';
import { findStaleFiles, findStaleHostFiles, hostFontPath } from './files/stale-files.ts';

/** What the code of a project changes in the folder that it is generated into. */
export async function findOutputChanges(
  { generatedFiles, fonts }: BuiltProject,
  outputDir: string,
  manifest: CodegenManifest,
): Promise<readonly FileChange[]> {
  const paths = generatedFiles.map(({ relativePath }) => relativePath);
  return [
    ...diffFiles(generatedFiles, outputDir),
    ...(await findStaleFiles(outputDir, paths, manifest, fonts.fileNames)),
  ];
}

/** What it changes in the files that the simulator and the preview have beside the code. */
export async function findHostChanges(
  { hostFiles, fonts }: BuiltProject,
  projectDir: string,
  manifest: CodegenManifest,
): Promise<readonly FileChange[]> {
  const paths = hostFiles.map(({ relativePath }) => relativePath);
  const fontPaths = (fonts.hostFonts ?? []).map(({ arraySymbol }) => hostFontPath(arraySymbol));
  return [
    ...diffFiles(hostFiles, projectDir),
    ...(await findStaleHostFiles(projectDir, [...paths, ...fontPaths], manifest)),
  ];
}
