import type { ActionOf } from '../../../model/events/event-action.ts';
import { listTimerTargets } from '../../../model/timers/timer-targets.ts';
import { TimerControlFields } from '../../controls/actions/timer-control-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { useDesign } from '../../state/use-design.ts';
import type { ActionEditorProps } from '../action-editor.tsx';

/** Starts or stops a timer of the edited screen or of the project. */
export function TimerControlActionEditor(props: ActionEditorProps<ActionOf<'timer-control'>>) {
  const t = useTexts();
  const screenId = useDesign((state) => state.activeScreenId);
  const project = useDesign((state) => state.kzProject);
  const timers = listTimerTargets(screenId, project?.screens ?? [], project?.timers ?? []);
  return (
    <>
      <TimerControlFields {...props} timers={timers} labels="event.timerControl" />
      {timers.length === 0 && <p className="event-note">{t('event.timerControl.noTimers')}</p>}
    </>
  );
}
