import { useTexts } from '../i18n/texts.ts';
import { ConfirmDialog } from './confirm-dialog.tsx';
import { askUser, type OpenedDialogProps } from './open-dialog.tsx';

interface GarbledTextDialogProps extends OpenedDialogProps<boolean> {
  /** As they would be imported. */
  readonly examples: readonly string[];
}

function GarbledTextDialog({ examples, onClose }: GarbledTextDialogProps) {
  const t = useTexts();
  return (
    <ConfirmDialog
      tone="warning"
      heading={t('garbledTextDialog.title')}
      subtext={t('garbledTextDialog.description')}
      confirmLabel={t('garbledTextDialog.importAnyway')}
      isDestructive
      onAnswer={onClose}
    >
      <p className="detail">{examples.join('\n')}</p>
    </ConfirmDialog>
  );
}

const shownExamples = 5;
const longestExample = 60;
/** What is shown of a long text begins this far before the first lost letter. */
const lettersBefore = 20;

/**
 * Whether to import these texts. The user decides it where some have lost letters, as they do when
 * the file has another encoding than UTF-8.
 */
export async function acceptsImportedTexts(texts: readonly string[]): Promise<boolean> {
  const garbled = texts.filter((text) => text.includes('\ufffd'));
  if (garbled.length === 0) return true;
  const examples = garbled.slice(0, shownExamples).map((text) => {
    const start = Math.max(0, text.indexOf('\ufffd') - lettersBefore);
    return text.slice(start, start + longestExample);
  });
  return (await askUser(GarbledTextDialog, { examples })) === true;
}
