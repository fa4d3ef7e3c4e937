/*
 * Shows the message of a failed compilation as the detail beneath a fixed heading and explanation,
 * and passes `onClose` on without an answer for whoever opened the dialog.
 */
import { NoticeDialog } from '../../../controls/notice-dialog.tsx';
import type { OpenedDialogProps } from '../../../controls/open-dialog.tsx';
import { useTexts } from '../../../i18n/texts.ts';

interface CompilerFailureDialogProps extends OpenedDialogProps {
  readonly message: string;
}

export function CompilerFailureDialog({ message, onClose }: CompilerFailureDialogProps) {
  const t = useTexts();
  return (
    <NoticeDialog
      heading={t('compilerDialog.failureTitle')}
      subtext={t('compilerDialog.failureDescription')}
      detail={message}
      onClose={onClose}
    />
  );
}
