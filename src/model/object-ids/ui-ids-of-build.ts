import type { ProjectDocument } from '../project/project-document.ts';
import { assignUiIds } from './assign-ui-ids.ts';
import { describeIdConflict } from './describe-id-conflict.ts';
import type { IdConflict, UiIdEntry, UiIdTable } from './ui-id-table.ts';

export class UiIdConflictError extends Error {
  override readonly name = 'UiIdConflictError';

  constructor(readonly conflicts: readonly IdConflict[]) {
    super(['ui_ids.h cannot be generated:', ...conflicts.map(describeIdConflict)].join('\n'));
  }
}

/** The IDs for a product's code. Any conflict is an error. */
export function requireUiIds(project: ProjectDocument): UiIdTable {
  const table = assignUiIds(project);
  if (table.conflicts.length > 0) throw new UiIdConflictError(table.conflicts);
  return table;
}

/** The IDs that one header can define. The preview, which never calls the hook, leaves out the rest. */
export function definableUiIds({ entries, conflicts }: UiIdTable): readonly UiIdEntry[] {
  const refused = conflicts.filter(({ kind }) => kind === 'invalid-name' || kind === 'macro-name');
  const taken = new Set(refused.map(({ name }) => name));
  return entries.filter(({ name }) => {
    const isFree = !taken.has(name);
    taken.add(name);
    return isFree;
  });
}
