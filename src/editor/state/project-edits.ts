import { type Change, changeFields, each } from '../../base/change-fields.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { WidgetTree } from '../../model/widgets/widget-node.ts';
import type { DesignState } from './design-state.ts';

/** Edits the open project. Without one, or when it stays the same, nothing happened. */
export function editProject(
  state: DesignState,
  edit: (project: ProjectDocument) => ProjectDocument,
): DesignState {
  const kzProject = state.kzProject && edit(state.kzProject);
  return kzProject === state.kzProject ? state : { ...state, kzProject, isProjectDirty: true };
}

/** Changes the widgets of every screen. */
export function mapScreenWidgets(
  project: ProjectDocument,
  change: Change<WidgetTree>,
): ProjectDocument {
  return changeFields(project, {
    screens: each((screen) => changeFields(screen, { widgets: change })),
  });
}

/** Belongs to every edit after which the design may use other resources. */
export function withNewUsage(state: DesignState): DesignState {
  return { ...state, resourceUsageVersion: state.resourceUsageVersion + 1 };
}

/** Project files leave empty lists out. */
export function absentWhenEmpty<Item>(list: readonly Item[]): readonly Item[] | undefined {
  return list.length > 0 ? list : undefined;
}
