import { assignUiIds } from '../../model/object-ids/assign-ui-ids.ts';
import type { IdConflict } from '../../model/object-ids/ui-id-table.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { Lookup } from './texts.ts';

/** Why no code can be generated. The host would tell it in English. */
export function namesProblem(project: ProjectDocument, t: Lookup): string | undefined {
  const lines = assignUiIds(project).conflicts.map((conflict) => idConflictText(conflict, t));
  return lines.join('\n') || undefined;
}

/** Why no code can be generated while objects have the names that they have. */
export function idConflictText({ kind, name, entries }: IdConflict, t: Lookup): string {
  const objects = entries.map((entry) => t(`uiId.objects.${entry.kind}`, { ...entry })).join(', ');
  return t(`uiId.conflicts.${kind}`, { name, objects });
}
