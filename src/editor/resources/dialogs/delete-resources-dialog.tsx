import { ConfirmDialog } from '../../controls/confirm-dialog.tsx';
import type { OpenedDialogProps } from '../../controls/open-dialog.tsx';
import { useTexts } from '../../i18n/texts.ts';

export interface DeletionQuestion {
  readonly heading: string;
  readonly subtext: string;
  /** What this project would miss, or one that shares the files. */
  readonly used?: readonly string[];
}

export function DeleteResourcesDialog({
  heading,
  subtext,
  used = [],
  onClose,
}: DeletionQuestion & OpenedDialogProps<boolean>) {
  const t = useTexts();
  return (
    <ConfirmDialog
      heading={heading}
      subtext={subtext}
      confirmLabel={t('resource.confirm')}
      isDestructive
      onAnswer={onClose}
    >
      {used.length > 0 && (
        <>
          <p>{t('resource.stillUsed')}</p>
          <p className="detail">{used.join('\n')}</p>
        </>
      )}
    </ConfirmDialog>
  );
}
