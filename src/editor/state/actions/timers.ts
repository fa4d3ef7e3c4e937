import { changeFields, each, patchFields } from '../../../base/change-fields.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { emptyBatch, enteredChanges, type TimerBatch } from '../../../model/timers/timer-batch.ts';
import { globalTimerScreenId, type TimersChange } from '../../../model/timers/timer-def.ts';
import type { DesignState } from '../design-state.ts';
import { absentWhenEmpty, editProject } from '../project-edits.ts';
import { pushTimersHistory } from '../undo/history-snapshots.ts';

export function updateTimers(
  state: DesignState,
  changes: readonly TimersChange[],
  mergeKey?: string,
): DesignState {
  const edit = (project: ProjectDocument) => changes.reduce(withTimers, project);
  const isSame = editProject(state, edit) === state;
  return isSame ? state : editProject(pushTimersHistory(state, mergeKey), edit);
}

/** Ticks timers, or fills in what is to change in them. That goes with the last tick. */
export function changeTimerBatch(state: DesignState, patch: Partial<TimerBatch>): DesignState {
  const timerBatch = { ...state.timerBatch, ...patch };
  return { ...state, timerBatch: timerBatch.ticked.size > 0 ? timerBatch : emptyBatch };
}

/** Changes the ticked timers, which stay ticked. */
export function applyTimerBatch(state: DesignState): DesignState {
  const { kzProject, timerBatch } = state;
  const changes = kzProject ? enteredChanges(kzProject, timerBatch) : [];
  if (changes.length === 0) return state;
  return {
    ...updateTimers(state, changes),
    timerBatch: { ...emptyBatch, ticked: timerBatch.ticked },
  };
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
