import { ConfirmDialog } from '../../../controls/confirm-dialog.tsx';
import { usePrompt } from '../../../state/prompt-slot.ts';
import { useTexts } from '../../../i18n/texts.ts';
import { setCustomCodeReferencePrompt } from '../../../state/warnings.ts';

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
      <ul>
        {asked.question.map(({ eventCode, ...reference }) => {
          const event = eventCode || t('customCodeReferenceDialog.unknownEvent');
          const text = t('customCodeReferenceDialog.item', { ...reference, eventCode: event });
          return <li key={text}>{text}</li>;
        })}
      </ul>
    </ConfirmDialog>
  );
}
