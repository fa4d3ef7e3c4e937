import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { DesignState } from './design-state.ts';
import { projectWithWorkingTree } from './edited-document.ts';
import { useDesign } from './use-design.ts';

/** The open project with the edited screen as it is on the canvas. */
export function useProjectWithScreenTree(): ProjectDocument | null {
  return useDesign(projectWithScreenTree);
}

const usedFields = ['kzProject', 'widgets', 'activeScreenId', 'activeComponentId'] as const;

// Who asks twice has to get the same object.
let latest: DesignState | undefined;
let project: ProjectDocument | null = null;

function projectWithScreenTree(state: DesignState): ProjectDocument | null {
  if (usedFields.some((field) => latest?.[field] !== state[field])) {
    project = projectWithWorkingTree(state);
  }
  latest = state;
  return project;
}
