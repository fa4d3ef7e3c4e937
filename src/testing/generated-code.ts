/*
 * Leads from a project to generated code in three steps that tests can enter anywhere. buildInputs
 * fills in empty inputs, aBuild makes a build context from them, and widgetLines puts one widget
 * into a new project and emits its lines.
 */
import {
  type BuildContext,
  type BuildInputs,
  noFonts,
  noImages,
} from '../codegen/core/build-context.ts';
import { createBuildContext } from '../codegen/core/create-build-context.ts';
import { emitWidgetTree } from '../codegen/core/widgets/emit-widget-tree.ts';
import { resolveLvglProfile } from '../codegen/profiles.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import type { WidgetNode } from '../model/widgets/widget-node.ts';
import { aProject, aScreen } from './records.ts';

/** What a generation starts from when nothing was converted and the user wrote no code. */
export function buildInputs(
  project: ProjectDocument,
  fields: Partial<BuildInputs> = {},
): BuildInputs {
  // The given fields are spread last and win over these defaults.
  return {
    project,
    images: noImages,
    fonts: noFonts,
    lvConfTemplate: '',
    customFiles: [],
    isPreview: false,
    ...fields,
  };
}

export function aBuild(project: ProjectDocument, fields?: Partial<BuildInputs>): BuildContext {
  // The project's lvglVersion decides both the spec and the target, so a test chooses them through
  // the project.
  const { spec, profile } = resolveLvglProfile(project.lvglVersion);
  return createBuildContext(buildInputs(project, fields), spec, profile.target);
}

/** The code of a widget that stands alone on a screen. */
export function widgetLines(widget: WidgetNode, fields?: Partial<BuildInputs>): string[] {
  const build = aBuild(aProject({ screens: [aScreen({ widgets: [widget] })] }), fields);
  // Only the line ends are trimmed; the indentation stays.
  return emitWidgetTree(widget, build).map((line) => line.trimEnd());
}
