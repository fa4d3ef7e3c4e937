import { ConfirmDialog } from '../../../controls/confirm-dialog.tsx';
import type { OpenedDialogProps } from '../../../controls/open-dialog.tsx';
import { useTexts } from '../../../i18n/texts.ts';

export interface NonAsciiPathDialogProps extends OpenedDialogProps<boolean> {
  /** The project that was not opened. */
  readonly filePath: string;
}

/** Offers to choose another project. */
export function NonAsciiPathDialog({ filePath, onClose }: NonAsciiPathDialogProps) {
  const t = useTexts();
  return (
    <ConfirmDialog
      tone="warning"
      heading={t('openProjectPathCheck.title')}
      subtext={t('openProjectPathCheck.description')}
      confirmLabel={t('openProjectPathCheck.reselect')}
      onAnswer={onClose}
    >
      <div className="detail">{filePath}</div>
    </ConfirmDialog>
  );
}
