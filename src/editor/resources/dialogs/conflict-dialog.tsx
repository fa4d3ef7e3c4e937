import { DialogFrame } from '../../controls/dialog-frame.tsx';
import type { OpenedDialogProps } from '../../controls/open-dialog.tsx';
import { useTexts } from '../../i18n/texts.ts';

export type ConflictAnswer = 'skip' | 'skipAll' | 'overwrite' | 'overwriteAll' | 'cancel';

interface ConflictDialogProps extends OpenedDialogProps<ConflictAnswer> {
  readonly name: string;
}

/** Asks what to do about a file whose name another one in the project has. */
export function ConflictDialog({ name, onClose }: ConflictDialogProps) {
  const t = useTexts();
  const button = (answer: ConflictAnswer, look = '') => (
    <button
      type="button"
      className={`btn ${look}`}
      autoFocus={answer === 'overwrite'}
      onClick={() => onClose(answer)}
    >
      {t(`resource.${answer}`)}
    </button>
  );
  return (
    <DialogFrame
      heading={t('resource.conflictTitle')}
      subtext={t('resource.conflictMessage', { name })}
      onCancel={() => onClose('cancel')}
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
