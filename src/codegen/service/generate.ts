import { relative } from 'node:path';
import { errorText } from '../../base/error-text.ts';
import type {
  CodegenRequest,
  CodegenResult,
  GeneratedFile,
} from '../../bridge/codegen-operations.ts';
import type { LogMessage } from '../../bridge/log-operations.ts';
import { listIdleHandlers } from '../../model/events/action-problems.ts';
import { handlerLabel } from '../../model/events/handlers.ts';
import { isDefinableName, isTypeOfSystem } from '../../model/object-ids/c-name.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { missingTypographies } from '../../model/resources/missing-typographies.ts';
import { withFileLock } from '../../platform/files/file-lock.ts';
import { resolveInside } from '../../platform/files/resolve-inside.ts';
import { buildCompatReport } from './advice/compat-report.ts';
import { unshapedTextWarnings } from './advice/unshaped-texts.ts';
import { buildProject, type CodegenContext } from './build-project.ts';
import { addToCodegenManifest } from './files/codegen-manifest.ts';
import { HandEditBackup } from './files/hand-edit-backups.ts';
import { findOutputChanges } from './output-changes.ts';
import { type ProjectUpdate, updateProject } from './update-project.ts';
import { writeCode } from './write-code.ts';

/** The answer to the page, with what reaches it in other ways. */
export type Generation = CodegenResult & Partial<Omit<ProjectUpdate, 'report'>>;

/** Writes the code of a design. When that fails, the project keeps the code that it had. */
export async function generate(
  context: CodegenContext,
  request: CodegenRequest,
): Promise<Generation> {
  try {
    // The page and the preview may ask for the code of one project at the same time.
    return await withFileLock(request.projectDir, () => generateAlone(context, request));
  } catch (error) {
    return { success: false, files: [], error: errorText(error) };
  }
}

async function generateAlone(
  context: CodegenContext,
  request: CodegenRequest,
): Promise<Generation> {
  const { projectDir, outputDir = projectDir } = request;
  const outputPath = relative(projectDir, outputDir);
  const root = resolveInside(projectDir, outputPath);

  const backup = new HandEditBackup(projectDir);
  const { mustStay } = backup;
  const built = await buildProject(context, request, { isDryRun: false, mustStay });
  const { generatedFiles, customFiles, hostFiles, images, fonts } = built;
  const answer = {
    success: true,
    files: [...generatedFiles, ...customFiles, ...hostFiles],
    fontErrors: fonts.errors,
    ...(images.errors.length > 0 && { imageErrors: images.errors }),
    warnings: [
      ...(images.warnings ?? []),
      ...(fonts.warnings ?? []),
      ...unshapedTextWarnings(request.project),
      ...typographyWarnings(request.project),
      ...macroWarnings(request.project),
      ...idleActionWarnings(request.project),
      ...screenNameWarnings(request.project),
      ...compatWarnings(request.project, customFiles),
    ],
    ...(images.variantMacros && { imageVariantMacros: images.variantMacros }),
  } as const;
  if (outputPath === '') return { ...answer, ...(await updateProject(built, projectDir, backup)) };

  await writeCode(built, projectDir, root, await findOutputChanges(built, root, {}), backup);
  addToCodegenManifest(projectDir, hostFiles, backup.convertedPaths);
  return { ...answer, handEdits: await backup.finish() };
}

/** Texts get another font than the design says. */
function typographyWarnings(project: ProjectDocument): readonly LogMessage[] {
  const names = missingTypographies(project).join(', ');
  return names
    ? [{ messageKey: 'logs.codegen.typographiesMissing', messageParams: { names } }]
    : [];
}

/** Macros of which C would make something else than the user meant have no code. */
function macroWarnings({ macros = [] }: ProjectDocument): readonly LogMessage[] {
  const names = macros.map(({ name }) => name).filter((name) => !isDefinableName(name));
  if (names.length === 0) return [];
  const messageParams = { names: names.map((name) => `"${name}"`).join(', ') };
  return [{ messageKey: 'logs.codegen.macrosLeftOut', messageParams }];
}

/** The product would answer with silence where the user has planned something. */
function idleActionWarnings(project: ProjectDocument): readonly LogMessage[] {
  const places = listIdleHandlers(project).map(handlerLabel);
  if (places.length === 0) return [];
  return [{ messageKey: 'logs.codegen.idleActions', messageParams: { places: places.join(', ') } }];
}

/**
 * Warns of screens named like a type of the system. Their project compiles as long as own code
 * includes none of some headers.
 */
function screenNameWarnings({ screens }: ProjectDocument): readonly LogMessage[] {
  return screens
    .filter(({ name }) => isTypeOfSystem(name))
    .map(({ name: screen }) => ({
      messageKey: 'logs.codegen.systemTypeName',
      messageParams: { screen, type: `${screen}_t` },
    }));
}

const compatWarnings = (
  project: ProjectDocument,
  customFiles: readonly GeneratedFile[],
): readonly LogMessage[] =>
  buildCompatReport(project, customFiles).map(({ type, ...messageParams }) => ({
    messageKey: `logs.codegen.compat.${type}`,
    messageParams,
  }));
