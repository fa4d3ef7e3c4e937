import type { ProjectDocument } from '../../model/project/project-document.ts';
import { globalTimerScreenId } from '../../model/timers/timer-def.ts';
import type { TimerRow } from '../../model/timers/timer-rows.ts';
import { duplicateTimer } from '../../model/timers/timer-rules.ts';
import { design } from '../state/design-store.ts';
import { TimerEditor } from './timer-editor.tsx';

export interface SelectedTimerEditorProps {
  readonly row: TimerRow;
  readonly project: ProjectDocument;
}

/** Stores what the editor of a timer changes. */
export function SelectedTimerEditor({ row, project }: SelectedTimerEditorProps) {
  const { screenId: ownerId, timer } = row;
  const { screens } = project;
  const timersOf = (id: string) =>
    (id === globalTimerScreenId ? project : screens.find((screen) => screen.id === id))?.timers ??
    [];
  return (
    <TimerEditor
      row={row}
      otherScreens={screens.filter(({ id }) => id !== ownerId)}
      onChange={(changed) =>
        design.updateTimers(
          [
            {
              ownerId,
              timers: timersOf(ownerId).map((other) => (other.id === timer.id ? changed : other)),
            },
          ],
          `timer:${timer.id}`,
        )
      }
      onDelete={() => {
        const timers = timersOf(ownerId).filter(({ id }) => id !== timer.id);
        design.updateTimers([{ ownerId, timers }]);
        design.selectTimer(null);
      }}
      onCopy={(ids) =>
        design.updateTimers(
          ids.map((id) => ({
            ownerId: id,
            timers: [...timersOf(id), duplicateTimer(timer, timersOf(id))],
          })),
        )
      }
    />
  );
}
