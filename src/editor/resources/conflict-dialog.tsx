import { DialogFrame } from '../controls/dialog-frame.tsx';
import { useTexts } from '../i18n/texts.ts';
import type { ConflictAnswer } from './import-resources.ts';

export interface ConflictDialogProps {
  readonly name: string;
  readonly onAnswer: (answer: ConflictAnswer) => void;
}

/** The project has a file of that name already. */
export function ConflictDialog({ name, onAnswer }: ConflictDialogProps) {
  const t = useTexts();
  const button = (answer: ConflictAnswer, look = '') => (
    <button
      type="button"
      className={`btn ${look}`}
      autoFocus={answer === 'overwrite'}
      onClick={() => onAnswer(answer)}
    >
      {t(`resource.${answer}`)}
    </button>
  );
  return (
    <DialogFrame
      heading={t('resource.conflictTitle')}
      subtext={t('resource.conflictMessage', { name })}
      onCancel={() => onAnswer('cancel')}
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
