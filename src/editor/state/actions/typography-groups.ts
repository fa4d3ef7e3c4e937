import { each, patchFields } from '../../../base/change-fields.ts';
import type { DesignState } from '../design-state.ts';
import { editTypographies, editTypographyProject } from '../typography-edits.ts';

export function addTypographyGroup(state: DesignState, name: string): DesignState {
  if (!name.trim() || hasGroup(state, name)) return state;
  return editTypographyProject(state, (project) => ({
    ...project,
    typographyGroups: [...(project.typographyGroups ?? []), name],
  }));
}

export function renameTypographyGroup(
  state: DesignState,
  oldName: string,
  newName: string,
): DesignState {
  if (!newName.trim() || hasGroup(state, newName)) return state;
  return replaceGroup(state, oldName, newName);
}

/** Removes a group. Its typographies belong to none then. */
export function removeTypographyGroup(state: DesignState, name: string): DesignState {
  return replaceGroup(state, name);
}

/** Without a group, takes the typography out of its own. */
export function moveTypographyToGroup(state: DesignState, id: string, group?: string): DesignState {
  return editTypographies(
    state,
    each((typography) =>
      typography.id === id ? patchFields(typography, { group: group || undefined }) : typography,
    ),
  );
}

function replaceGroup(state: DesignState, name: string, newName?: string): DesignState {
  if (!hasGroup(state, name)) return state;
  return editTypographyProject(state, (project) => ({
    ...project,
    typographyGroups: project.typographyGroups?.flatMap((group) =>
      group === name ? (newName ?? []) : group,
    ),
    typographies: project.typographies?.map((typography) =>
      typography.group === name ? { ...typography, group: newName } : typography,
    ),
  }));
}

function hasGroup({ kzProject }: DesignState, name: string): boolean {
  return kzProject?.typographyGroups?.includes(name) ?? false;
}
