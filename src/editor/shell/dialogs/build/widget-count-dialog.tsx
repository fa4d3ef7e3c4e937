import { NoticeDialog } from '../../../controls/notice-dialog.tsx';
import { openDialog, type OpenedDialogProps } from '../../../controls/open-dialog.tsx';
import { useTexts } from '../../../i18n/texts.ts';
import { setWidgetCountWarningHandler, widgetCountThreshold } from '../../../state/warnings.ts';

/** Tells when a screen has got more widgets than are good for it, until the returned function is called. */
export function warnOfManyWidgets(): () => void {
  setWidgetCountWarningHandler((count) => openDialog(WidgetCountDialog, { count }));
  return () => setWidgetCountWarningHandler(undefined);
}

interface WidgetCountDialogProps extends OpenedDialogProps {
  readonly count: number;
}

function WidgetCountDialog({ count, onClose }: WidgetCountDialogProps) {
  const t = useTexts();
  return (
    <NoticeDialog
      tone="warning"
      heading={t('widgetCountDialog.title')}
      subtext={t('widgetCountDialog.description', { count, threshold: widgetCountThreshold })}
      warning="widgetCountHigh"
      onClose={onClose}
    />
  );
}
