import { resolveLvglVersion } from '../../../model/lvgl/versions.ts';
import { AppNotifyConflictError } from '../../../model/object-ids/app-notify-conflict-error.ts';
import { assignUiIds } from '../../../model/object-ids/assign-ui-ids.ts';
import { buildScreenCases } from '../../../model/object-ids/screen-cases.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';

/** How hand-written code names a screen. */
export interface ScreenUiId {
  readonly idName: string;
  readonly handle: string;
  /** Where the event hook answers to the screen. Nothing when the hook can't be generated. */
  readonly caseText: string | undefined;
}

export function screenUiIdInfo(project: ProjectDocument, screenId: string): ScreenUiId | undefined {
  const ids = assignUiIds(project);
  const name = project.screens.find(({ id }) => id === screenId)?.name ?? '';
  const entry = ids.byScreenName.get(name);
  return entry && { idName: entry.name, handle: 'ui->obj', caseText: caseTextOf() };

  function caseTextOf(): string | undefined {
    const { major } = resolveLvglVersion(project.lvglVersion);
    try {
      const cases = buildScreenCases(project, name, ids, major);
      return cases.find(({ id }) => id === entry)?.lines.join('\n');
    } catch (error) {
      if (error instanceof AppNotifyConflictError) return undefined;
      throw error;
    }
  }
}
