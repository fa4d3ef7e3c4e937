import { type ActionOf, screenAnimTypes } from '../../../model/events/event-action.ts';
import { NumberInput } from '../../controls/number-inputs.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Select } from '../../controls/select.tsx';
import { useTexts } from '../../i18n/texts.ts';
import type { ActionEditorProps } from '../action-editor.tsx';

/** How the next screen takes the place of the present one. */
export function ScreenJumpActionEditor({
  action,
  onPatch,
}: ActionEditorProps<ActionOf<'screen-jump'>>) {
  const t = useTexts();
  const {
    screenAnimType = 'none',
    screenAnimDurationMs = 200,
    screenAnimDelayMs = 0,
    screenAutoDelete = true,
  } = action;
  return (
    <>
      <PropertyRow label={t('event.actionDialog.animType')} isStacked>
        <Select
          value={screenAnimType}
          options={screenAnimTypes.map((type) => ({
            value: type,
            label: t(`event.screenAnim.${type}`),
          }))}
          onChange={(type) => onPatch({ screenAnimType: type })}
        />
      </PropertyRow>
      <div className="field-pair">
        <PropertyRow label={t('event.actionDialog.duration')} isStacked>
          <NumberInput
            value={screenAnimDurationMs}
            onChange={(ms) => onPatch({ screenAnimDurationMs: ms })}
          />
        </PropertyRow>
        <PropertyRow label={t('event.actionDialog.delay')} isStacked>
          <NumberInput
            value={screenAnimDelayMs}
            onChange={(ms) => onPatch({ screenAnimDelayMs: ms })}
          />
        </PropertyRow>
      </div>
      <div className="action-choices">
        <label className="check">
          <input
            type="checkbox"
            checked={screenAutoDelete}
            onChange={(event) => onPatch({ screenAutoDelete: event.target.checked })}
          />
          {t('event.actionDialog.autoDelete')}
        </label>
      </div>
    </>
  );
}
