/*
 * Builds component packages from test projects and plays their import through. `packageOf` exports
 * the components of a project. `planImport` takes such a package, describes it as one whose images
 * and fonts are present, plans its import into a target project and applies the plan.
 */
import type { PackageInspection } from '../bridge/component-package-operations.ts';
import { applyImportPlan } from '../editor/state/packages/apply-import-plan.ts';
import { buildComponentPackage } from '../editor/state/packages/build-component-package.ts';
import { buildImportContext } from '../editor/state/packages/import-context.ts';
import { type ImportDecisions, planComponentImport } from '../editor/state/packages/import-plan.ts';
import type { ComponentDef } from '../model/components/component-def.ts';
import type { ComponentPackage } from '../model/components/component-package.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import type { ImageSettingsMap } from '../model/resources/image-settings.ts';
import { aProject, aWidget } from './records.ts';

/**
 * The id equals the name, so a test can refer to the component by either. `fields` come last and
 * can replace both.
 */
export function aComponentOf(name: string, fields: Partial<ComponentDef> = {}): ComponentDef {
  return { id: name, name, w: 100, h: 40, widgets: [aWidget('lv_btn')], ...fields };
}

/** All components of a project, as they leave it. */
export function packageOf(
  fields: Partial<ProjectDocument>,
  settings: ImageSettingsMap = {},
): ComponentPackage {
  const project = aProject(fields);
  const ids = project.components?.map(({ id }) => id) ?? [];
  // The time is fixed, so that it doesn't differ from one run to the next.
  const content = buildComponentPackage(project, settings, ids, { now: '2027-01-01T00:00:00Z' });
  if (!content) throw new Error('the project has no components');
  return content;
}

/** What would happen to a package that holds every file it names, with content of its own. */
export function planImport(
  content: ComponentPackage,
  target: Partial<ProjectDocument> = {},
  decisions: ImportDecisions = {},
  found: Partial<PackageInspection> = {},
) {
  const { images, fonts } = content.manifest.dependencies;
  // `found` comes last, so a test can take files away from the package or give hashes for those of
  // the target.
  const inspected: PackageInspection = {
    filePath: 'Card.kzcomp',
    content,
    issues: [],
    presentImages: images.map(({ path }) => path),
    targetImageHashes: {},
    presentFonts: fonts.map(({ path }) => path),
    targetFontHashes: {},
    packageSha256: '',
    ...found,
  };
  const plan = planComponentImport(
    content,
    buildImportContext(aProject(target), inspected, {}),
    decisions,
  );
  // The plan is returned beside its result, so a test can check what was decided as well as what
  // came of it.
  return { plan, result: applyImportPlan(content, plan) };
}
