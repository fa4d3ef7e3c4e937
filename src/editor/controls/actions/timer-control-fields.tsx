import type { ActionFields } from '../../../model/events/event-action.ts';
import type { TimerTarget } from '../../../model/timers/timer-targets.ts';
import { useTexts } from '../../i18n/texts.ts';
import { PropertyRow } from '../property-row.tsx';
import { Select } from '../select.tsx';

export interface TimerControlFieldsProps {
  readonly action: ActionFields;
  readonly timers: readonly TimerTarget[];
  /** Where the texts beside the fields stand. */
  readonly labels: 'event.timerControl' | 'timersPanel.actions';
  readonly onPatch: (patch: ActionFields) => void;
}

/** Which timer an action starts or stops. */
export function TimerControlFields({
  action: { targetTimerId = '', timerOperation = 'start' },
  timers,
  labels,
  onPatch,
}: TimerControlFieldsProps) {
  const t = useTexts();
  return (
    <>
      <PropertyRow label={t(`${labels}.timer`)}>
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
      <PropertyRow label={t(`${labels}.operation`)}>
        <Select
          value={timerOperation}
          options={(['start', 'stop'] as const).map((operation) => ({
            value: operation,
            label: t(`event.timerControl.${operation}`),
          }))}
          onChange={(operation) => onPatch({ timerOperation: operation })}
        />
      </PropertyRow>
    </>
  );
}
