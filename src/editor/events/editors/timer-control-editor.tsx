import type { ActionOf } from '../../../model/events/event-action.ts';
import { listTimerTargets } from '../../../model/timers/timer-targets.ts';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Select } from '../../controls/select.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { useDesign } from '../../state/use-design.ts';
import type { ActionEditorProps } from '../action-editor.tsx';

/** Starts or stops a timer of the edited screen or of the project. */
export function TimerControlActionEditor({
  action: { targetTimerId = '', timerOperation = 'start' },
  onPatch,
}: ActionEditorProps<ActionOf<'timer-control'>>) {
  const t = useTexts();
  const screenId = useDesign((state) => state.activeScreenId);
  const project = useDesign((state) => state.kzProject);
  const timers = listTimerTargets(screenId, project?.screens ?? [], project?.timers ?? []);
  return (
    <>
      <PropertyRow label={t('event.timerControl.timer')}>
        <Select
          value={targetTimerId}
          placeholder={t('event.timerControl.selectTimer')}
          options={timers.map(({ id, name, global }) => ({
            value: id,
            label: global ? t('timersPanel.actions.globalTimerName', { name }) : name,
          }))}
          onChange={(id) => onPatch({ targetTimerId: id })}
        />
      </PropertyRow>
      <PropertyRow label={t('event.timerControl.operation')}>
        <Select
          value={timerOperation}
          options={(['start', 'stop'] as const).map((operation) => ({
            value: operation,
            label: t(`event.timerControl.${operation}`),
          }))}
          onChange={(operation) => onPatch({ timerOperation: operation })}
        />
      </PropertyRow>
      {timers.length === 0 && <p className="event-note">{t('event.timerControl.noTimers')}</p>}
    </>
  );
}
