import type { Change } from '../../base/change-fields.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { withDefaultTypography } from '../../model/typographies/default-typography.ts';
import type { Typography } from '../../model/typographies/typography.ts';
import type { DesignState } from './design-state.ts';
import { editProject } from './project-edits.ts';
import { pushTypographyHistory } from './undo/history-snapshots.ts';

/** The typographies of the open project, the default one among them. */
export function projectTypographies({ kzProject }: DesignState): readonly Typography[] {
  return kzProject ? withDefaultTypography(kzProject.typographies) : [];
}

export function editTypographies(
  state: DesignState,
  edit: Change<readonly Typography[]>,
  mergeKey?: string,
): DesignState {
  const present = projectTypographies(state);
  const typographies = edit(present);
  if (typographies === present) return state;
  return editTypographyProject(state, (project) => ({ ...project, typographies }), mergeKey);
}

/** For edits of the typographies and their groups, which one undo step brings back. */
export function editTypographyProject(
  state: DesignState,
  edit: Change<ProjectDocument>,
  mergeKey?: string,
): DesignState {
  const isSame = editProject(state, edit) === state;
  return isSame ? state : editProject(pushTypographyHistory(state, mergeKey), edit);
}
