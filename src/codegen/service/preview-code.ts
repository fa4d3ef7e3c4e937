/*
 * Builds a design as a dry run and returns its files as text, with the large arrays shortened.
 * Fonts and stored files aren't part of the build result, so they are listed from the project
 * folder.
 */
import type { CodegenRequest, GeneratedFile } from '../../bridge/codegen-operations.ts';
import { buildProject, type CodegenContext } from './build-project.ts';
import { withoutFonts } from './conversions.ts';
import {
  isArrayFile,
  listGeneratedFontFiles,
  listStorageExportFiles,
  withoutLongText,
} from './files/listed-files.ts';

/** The code of a design for the user to read. Nothing is written. */
export async function previewCode(
  context: CodegenContext,
  request: CodegenRequest,
): Promise<readonly GeneratedFile[]> {
  const { projectDir, previewOptions: { skipFonts = false, screenName } = {} } = request;
  const convertFonts = skipFonts ? withoutFonts : context.convertFonts;
  // A `screenName` narrows the build to one screen; without it the option is undefined.
  const { generatedFiles, customFiles } = await buildProject(
    { ...context, convertFonts },
    request,
    { isDryRun: true, screenName },
  );
  const files = [
    ...generatedFiles.map((file) =>
      isArrayFile(file.relativePath) ? withoutLongText(file) : file,
    ),
    ...customFiles,
  ];
  // Skipping fonts also leaves out the storage exports.
  if (skipFonts) return files;
  return [
    ...files,
    ...(await listGeneratedFontFiles(projectDir)),
    ...(await listStorageExportFiles(projectDir)),
  ];
}
