import { useEffect, useState } from 'react';
import { NoticeDialog } from '../../../controls/notice-dialog.tsx';
import { useTexts } from '../../../i18n/texts.ts';
import { setWidgetCountWarningHandler, widgetCountThreshold } from '../../../state/warnings.ts';

/** Tells when a screen has got more widgets than are good for it. */
export function WidgetCountDialog() {
  const t = useTexts();
  const [count, setCount] = useState<number>();
  useEffect(() => {
    setWidgetCountWarningHandler(setCount);
    return () => setWidgetCountWarningHandler(undefined);
  }, []);
  if (count === undefined) return null;
  return (
    <NoticeDialog
      tone="warning"
      heading={t('widgetCountDialog.title')}
      subtext={t('widgetCountDialog.description', { count, threshold: widgetCountThreshold })}
      warning="widgetCountHigh"
      onClose={() => setCount(undefined)}
    />
  );
}
