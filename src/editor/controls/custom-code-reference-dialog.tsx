import type { DeletedVarNameReference } from '../../model/events/deleted-references.ts';
import { useTexts } from '../i18n/texts.ts';
import { ConfirmDialog } from './confirm-dialog.tsx';
import type { OpenedDialogProps } from './open-dialog.tsx';

interface ReferenceListProps {
  readonly references: readonly DeletedVarNameReference[];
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
  return (
    <ConfirmDialog
      tone="warning"
      heading={t('customCodeReferenceDialog.renameTitle')}
      subtext={t('customCodeReferenceDialog.renameDescription')}
      confirmLabel={t('customCodeReferenceDialog.keepName')}
      cancelLabel={t('menu.undo')}
      onAnswer={onClose}
    >
      <ReferenceList references={references} />
    </ConfirmDialog>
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
