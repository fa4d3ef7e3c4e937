import type { DeletedVarNameReference } from '../../../../model/events/deleted-references.ts';
import { ConfirmDialog } from '../../../controls/confirm-dialog.tsx';
import { usePrompt } from '../../../state/prompt-slot.ts';
import { useTexts } from '../../../i18n/texts.ts';
import { conversionQuestion, setCustomCodeReferencePrompt } from '../../../state/warnings.ts';

/** Asks before widgets are deleted that hand-written code names. */
export function CustomCodeReferenceDialog() {
  const t = useTexts();
  const asked = usePrompt(setCustomCodeReferencePrompt, false);
  if (!asked) return null;
  return (
    <ConfirmDialog
      tone="danger"
      heading={t('customCodeReferenceDialog.title')}
      subtext={t('customCodeReferenceDialog.description')}
      confirmLabel={t('customCodeReferenceDialog.deleteAnyway')}
      isDestructive
      warning="danglingCustomCodeReference"
      onAnswer={asked.answer}
    >
      <ReferenceList references={asked.question} />
    </ConfirmDialog>
  );
}

/** Asks before widgets become a component that hand-written code can't reach into, or out of. */
export function ComponentConversionDialog() {
  const t = useTexts();
  const asked = usePrompt(conversionQuestion.register, false);
  if (!asked) return null;
  return (
    <ConfirmDialog
      tone="danger"
      heading={t('customCodeReferenceDialog.convertTitle')}
      subtext={t('customCodeReferenceDialog.convertDescription')}
      confirmLabel={t('customCodeReferenceDialog.convertAnyway')}
      isDestructive
      onAnswer={asked.answer}
    >
      <ReferenceList references={asked.question} />
    </ConfirmDialog>
  );
}

interface ReferenceListProps {
  readonly references: readonly DeletedVarNameReference[];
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
