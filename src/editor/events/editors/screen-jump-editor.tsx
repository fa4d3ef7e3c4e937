/*
 * Lays out the settings of a screen jump by handing its own props on to shared fields for the
 * animation, the times and the automatic deletion, which leaves no logic here; the target screen
 * isn't chosen in this editor.
 */
import type { ActionOf } from '../../../model/events/event-action.ts';
import {
  AutoDeleteCheck,
  ScreenAnimationField,
  ScreenJumpTimes,
} from '../../controls/actions/screen-jump-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';
import type { ActionEditorProps } from '../action-editor.tsx';

/** How the next screen takes the place of the present one. */
export function ScreenJumpActionEditor(props: ActionEditorProps<ActionOf<'screen-jump'>>) {
  const t = useTexts();
  return (
    <>
      <ScreenAnimationField {...props} label={t('event.actionDialog.animType')} isStacked />
      <div className="field-pair">
        <ScreenJumpTimes {...props} isStacked />
      </div>
      <div className="action-choices">
        <AutoDeleteCheck {...props} />
      </div>
    </>
  );
}
