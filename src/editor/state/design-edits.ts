import { listDesignDocuments } from '../../model/components/component-documents.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { Change } from '../../base/change-fields.ts';
import type { DesignState } from './design-state.ts';
import { projectWithWorkingTree } from './edited-document.ts';
import { withNewUsage } from './project-edits.ts';
import { noHistory } from './undo-history.ts';

/** For edits that reach across screens and components. No undo step could bring them all back. */
export function editDesign(state: DesignState, edit: Change<ProjectDocument>): DesignState {
  const project = projectWithWorkingTree(state);
  const kzProject = project && edit(project);
  if (!kzProject || kzProject === project) return state;
  const edited = listDesignDocuments(kzProject).find(({ id }) => id === state.activeScreenId);
  return withNewUsage({
    ...state,
    ...noHistory,
    kzProject,
    widgets: edited?.widgets ?? state.widgets,
    isProjectDirty: true,
  });
}
