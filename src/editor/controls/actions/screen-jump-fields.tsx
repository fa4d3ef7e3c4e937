import {
  type ActionFields,
  screenAnimTypes,
  screenJumpSettings,
} from '../../../model/events/event-action.ts';
import { useTexts } from '../../i18n/texts.ts';
import { NumberInput } from '../number-inputs.tsx';
import { PropertyRow, type PropertyRowProps } from '../property-row.tsx';
import { Select } from '../select.tsx';

export interface ScreenJumpFieldsProps extends Pick<PropertyRowProps, 'isStacked'> {
  readonly action: ActionFields;
  readonly onPatch: (patch: ActionFields) => void;
}

/** How the next screen takes the place of the present one. */
export function ScreenAnimationField({
  action,
  onPatch,
  ...row
}: ScreenJumpFieldsProps & Pick<PropertyRowProps, 'label'>) {
  const t = useTexts();
  return (
    <PropertyRow {...row}>
      <Select
        value={screenJumpSettings(action).screenAnimType}
        options={screenAnimTypes.map((type) => ({
          value: type,
          label: t(`event.screenAnim.${type}`),
        }))}
        onChange={(type) => onPatch({ screenAnimType: type })}
      />
    </PropertyRow>
  );
}

export function ScreenJumpTimes({ action, isStacked, onPatch }: ScreenJumpFieldsProps) {
  const t = useTexts();
  const { screenAnimDurationMs, screenAnimDelayMs } = screenJumpSettings(action);
  return (
    <>
      <PropertyRow label={t('event.actionDialog.duration')} isStacked={isStacked}>
        <NumberInput
          value={screenAnimDurationMs}
          onChange={(ms) => onPatch({ screenAnimDurationMs: ms })}
        />
      </PropertyRow>
      <PropertyRow label={t('event.actionDialog.delay')} isStacked={isStacked}>
        <NumberInput
          value={screenAnimDelayMs}
          onChange={(ms) => onPatch({ screenAnimDelayMs: ms })}
        />
      </PropertyRow>
    </>
  );
}

/** Whether the screen that is left is deleted. */
export function AutoDeleteCheck({ action, onPatch }: ScreenJumpFieldsProps) {
  const t = useTexts();
  return (
    <label className="check">
      <input
        type="checkbox"
        checked={screenJumpSettings(action).screenAutoDelete}
        onChange={(event) => onPatch({ screenAutoDelete: event.target.checked })}
      />
      {t('event.actionDialog.autoDelete')}
    </label>
  );
}
