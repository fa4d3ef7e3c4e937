/*
 * Brings component packages into the open project, one at a time and without asking the user. For
 * each package the host inspects the file, a plan is made against the project as it is then, the
 * host copies the files needed, and the result goes to the caller's apply callback. A failure at
 * any of these steps becomes a result for that package, and the next one still gets its turn. The
 * project is therefore changed only after its files have been written.
 */
import type {
  ComponentImportResult,
  PackageInspection,
} from '../../../bridge/component-package-operations.ts';
import type { HostResult } from '../../../bridge/host-result.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { ImageSettingsMap } from '../../../model/resources/image-settings.ts';
import type { AppliedImport } from '../actions/component-import.ts';
import { askHost } from '../ask-host.ts';
import { projectDirOf } from '../project-paths.ts';
import { applyImportPlan } from './apply-import-plan.ts';
import { buildImportContext } from './import-context.ts';
import type { ImportIssue } from './import-issues.ts';
import { type ImportPlan, planComponentImport } from './import-plan.ts';

/** The files come first: only then may the project name them. */
export async function writeImportedFiles(
  projectFilePath: string,
  { filePath, packageSha256, content }: PackageInspection,
  plan: ImportPlan,
): Promise<HostResult<{ result: AppliedImport }>> {
  // The file lists are for the host alone; what remains is the change to the project.
  const { files, ...result } = applyImportPlan(content, plan);
  // A package that brings no files needs no second call to the host.
  if (Object.values(files).every((list) => list.length === 0)) return { success: true, result };
  // The hash from the inspection goes along, which ties the request to the very package content
  // that the plan was made from.
  const answer = await askHost<Extract<ComponentImportResult, { success: true }>>((api) =>
    api.componentImport({
      projectDir: projectDirOf(projectFilePath),
      filePath,
      expectedPackageSha256: packageSha256,
      ...files,
    }),
  );
  // A failed answer is passed on without the result, so the caller has nothing to apply.
  return answer.success ? { success: true, result } : answer;
}

export interface PackageImports {
  readonly projectFilePath: string;
  readonly filePaths: readonly string[];
  /** Asked again for every package: the one before has changed it. */
  readonly getProject: () => ProjectDocument | null;
  /**
   * Has to change what getProject returns before it returns itself, since the next package is
   * planned against that.
   */
  readonly apply: (result: AppliedImport) => void;
}

export type ImportedPackage = { readonly filePath: string } & (
  | { readonly ok: true; readonly warnings: readonly ImportIssue[] }
  | {
      readonly ok: false;
      readonly error: string;
      /** Why the package is refused as a whole. */
      readonly issueCodes?: readonly string[];
    }
);

/** Imports packages one after another so that nothing in the project is replaced. */
export async function importComponentPackages({
  filePaths,
  ...target
}: PackageImports): Promise<readonly ImportedPackage[]> {
  const imported: ImportedPackage[] = [];
  // Awaited one by one on purpose: planned in parallel, two packages that both hold 'Card' would
  // see the same project and both claim that name.
  for (const filePath of filePaths) imported.push(await importPackage(filePath, target));
  return imported;
}

async function importPackage(
  filePath: string,
  { projectFilePath, getProject, apply }: Omit<PackageImports, 'filePaths'>,
): Promise<ImportedPackage> {
  const projectDir = projectDirOf(projectFilePath);
  const inspected = await askHost((api) => api.componentInspectPackage({ projectDir, filePath }));
  if (!inspected.success) return { filePath, ok: false, error: inspected.error };
  const { content, issues } = inspected;
  // Any issue of the inspection refuses the package. The message is that of the first, while the
  // codes of them all are passed on.
  const [issue] = issues;
  if (issue) {
    return {
      filePath,
      ok: false,
      error: issue.message,
      issueCodes: issues.map(({ code }) => code),
    };
  }
  const settings = await readImageSettings(projectFilePath);
  // Read after the last wait that precedes planning, so the plan sees edits made during the
  // inspection.
  const project = getProject();
  if (!project) return { filePath, ok: false, error: 'no-project' };
  // With no decisions, components with taken names are renamed and existing texts are kept.
  const plan = planComponentImport(content, buildImportContext(project, inspected, settings), {});
  // This is the case when every component is skipped, for instance because the LVGL version lacks
  // a widget in each.
  if (!plan.canImport) return { filePath, ok: false, error: 'nothing-to-import' };
  const written = await writeImportedFiles(projectFilePath, inspected, plan);
  if (!written.success) return { filePath, ok: false, error: written.error };
  apply(written.result);
  return {
    filePath,
    ok: true,
    warnings: plan.issues.filter(({ severity }) => severity === 'warn'),
  };
}

/** The settings of the project's images. None when they can't be read. */
export async function readImageSettings(projectFilePath: string): Promise<ImageSettingsMap> {
  // A failed read doesn't stop the import; planning then goes on with an empty map.
  const projectDir = projectDirOf(projectFilePath);
  const answer = await askHost((api) => api.imageGetSettings({ projectDir }));
  return answer.success ? answer.settings : {};
}
