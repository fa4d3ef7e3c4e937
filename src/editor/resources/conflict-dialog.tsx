import { DialogFrame } from '../controls/dialog-frame.tsx';
import { useTexts } from '../i18n/texts.ts';
import { usePrompt } from '../state/prompt-slot.ts';
import { type ConflictAnswer, conflictPrompt } from './import-resources.ts';

/**
 * The project has a file of that name already. Asks wherever the user is by then: an import of many
 * files goes on while another panel is shown.
 */
export function ConflictDialog() {
  const t = useTexts();
  const asked = usePrompt(conflictPrompt.register, 'cancel');
  if (!asked) return null;
  const button = (answer: ConflictAnswer, look = '') => (
    <button
      type="button"
      className={`btn ${look}`}
      autoFocus={answer === 'overwrite'}
      onClick={() => asked.answer(answer)}
    >
      {t(`resource.${answer}`)}
    </button>
  );
  return (
    <DialogFrame
      heading={t('resource.conflictTitle')}
      subtext={t('resource.conflictMessage', { name: asked.question })}
      onCancel={() => asked.answer('cancel')}
      footer={button('cancel', 'ghost')}
    >
      <div className="conflict-answers">
        {button('skipAll')}
        {button('skip')}
        {button('overwriteAll')}
        {button('overwrite', 'primary')}
      </div>
    </DialogFrame>
  );
}
