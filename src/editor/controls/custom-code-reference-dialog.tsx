import type { LostNameReference } from '../../model/events/deleted-references.ts';
import { useTexts } from '../i18n/texts.ts';
import { ConfirmDialog } from './confirm-dialog.tsx';
import { DialogFrame } from './dialog-frame.tsx';
import type { OpenedDialogProps } from './open-dialog.tsx';

interface ReferenceListProps {
  readonly references: readonly LostNameReference[];
}

type ReferenceQuestionProps = ReferenceListProps & OpenedDialogProps<boolean>;

/** Asks before widgets are deleted that hand-written code names. */
export function CustomCodeReferenceDialog({ references, onClose }: ReferenceQuestionProps) {
  const t = useTexts();
  return (
    <ConfirmDialog
      tone="danger"
      heading={t('customCodeReferenceDialog.title')}
      subtext={t('customCodeReferenceDialog.description')}
      confirmLabel={t('customCodeReferenceDialog.deleteAnyway')}
      isDestructive
      warning="danglingCustomCodeReference"
      onAnswer={onClose}
    >
      <ReferenceList references={references} />
    </ConfirmDialog>
  );
}

/** Asks before widgets become a component that hand-written code can't reach into, or out of. */
export function ComponentConversionDialog({ references, onClose }: ReferenceQuestionProps) {
  const t = useTexts();
  return (
    <ConfirmDialog
      tone="danger"
      heading={t('customCodeReferenceDialog.convertTitle')}
      subtext={t('customCodeReferenceDialog.convertDescription')}
      confirmLabel={t('customCodeReferenceDialog.convertAnyway')}
      isDestructive
      onAnswer={onClose}
    >
      <ReferenceList references={references} />
    </ConfirmDialog>
  );
}

/** Offers to take back a new name, as hand-written code still has the former one. */
export function FormerNameDialog({ references, onClose }: ReferenceQuestionProps) {
  const t = useTexts();
  const keep = () => onClose(true);
  return (
    <DialogFrame
      tone="warning"
      heading={t('customCodeReferenceDialog.renameTitle')}
      subtext={t('customCodeReferenceDialog.renameDescription')}
      onCancel={keep}
      footer={
        <>
          <button type="button" className="btn" onClick={() => onClose(false)}>
            {t('menu.undo')}
          </button>
          <button type="button" className="btn primary" autoFocus onClick={keep}>
            {t('customCodeReferenceDialog.keepName')}
          </button>
        </>
      }
    >
      <ReferenceList references={references} />
    </DialogFrame>
  );
}

function ReferenceList({ references }: ReferenceListProps) {
  const t = useTexts();
  return (
    <ul>
      {references.map(({ eventCode, ...reference }) => {
        const event = eventCode || t('customCodeReferenceDialog.unknownEvent');
        const text = t('customCodeReferenceDialog.item', { ...reference, eventCode: event });
        return <li key={text}>{text}</li>;
      })}
    </ul>
  );
}
