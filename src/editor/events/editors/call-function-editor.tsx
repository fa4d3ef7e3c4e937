/*
 * Edits the name of the function that an action calls, and confirms on Enter once that name is a C
 * identifier. The text is passed on as typed, while the checks look at a trimmed copy.
 */
import type { ActionOf } from '../../../model/events/event-action.ts';
import { isCIdentifier } from '../../../model/naming/c-identifier.ts';
import { isEnter } from '../../controls/pressed-key.ts';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Input } from '../../controls/text-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';
import type { ActionEditorProps } from '../action-editor.tsx';

interface CallFunctionProps extends ActionEditorProps<ActionOf<'call-function'>> {
  readonly onConfirm: () => void;
}

/** Calls a function that the user writes in custom/. */
export function CallFunctionActionEditor({
  action: { functionName = '' },
  onPatch,
  onConfirm,
}: CallFunctionProps) {
  const t = useTexts();
  // Spaces around the name don't count as a mistake: ` on_click ` is checked as `on_click`, but
  // stays in the field as it was typed.
  const name = functionName.trim();
  // An empty field isn't marked as wrong, so the error doesn't greet someone who has yet to type.
  const isInvalid = name !== '' && !isCIdentifier(name);
  return (
    <>
      <PropertyRow label={t('event.callFunction.name')} isStacked>
        <Input
          className="code"
          value={functionName}
          placeholder="on_button_clicked"
          spellCheck={false}
          aria-invalid={isInvalid}
          onChange={(event) => onPatch({ functionName: event.target.value })}
          onKeyDown={(press) => {
            // Asks for a valid name instead of testing `isInvalid`, which is also false for an
            // empty name and would let Enter confirm it.
            if (!isEnter(press) || !isCIdentifier(name)) return;
            // Otherwise it also presses the button that gets the focus back.
            press.preventDefault();
            onConfirm();
          }}
        />
      </PropertyRow>
      {isInvalid && <p className="event-note error">{t('event.callFunction.invalid')}</p>}
      <p className="event-note">{t('event.callFunction.hint')}</p>
    </>
  );
}
