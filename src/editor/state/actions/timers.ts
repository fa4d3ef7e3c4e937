import { globalTimerScreenId, type TimerDef } from '../../../model/timers/timer-def.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { changeFields, each, patchFields } from '../../../base/change-fields.ts';
import type { DesignState } from '../design-state.ts';
import { pushTimersHistory } from '../undo/history-snapshots.ts';
import { absentWhenEmpty, editProject } from '../project-edits.ts';

/** The timers of one screen or, under `globalTimerScreenId`, of the project. */
export interface TimersChange {
  readonly ownerId: string;
  readonly timers: readonly TimerDef[];
}

export function updateTimers(
  state: DesignState,
  changes: readonly TimersChange[],
  mergeKey?: string,
): DesignState {
  const edit = (project: ProjectDocument) => changes.reduce(withTimers, project);
  const isSame = editProject(state, edit) === state;
  return isSame ? state : editProject(pushTimersHistory(state, mergeKey), edit);
}

function withTimers(project: ProjectDocument, change: TimersChange): ProjectDocument {
  const timers = absentWhenEmpty(change.timers);
  if (change.ownerId === globalTimerScreenId) return patchFields(project, { timers });
  return changeFields(project, {
    screens: each((screen) =>
      screen.id === change.ownerId ? patchFields(screen, { timers }) : screen,
    ),
  });
}
