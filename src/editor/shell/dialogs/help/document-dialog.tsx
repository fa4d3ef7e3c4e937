import { useEffect, useState } from 'react';
import { DialogWindow } from '../../../controls/dialog-window.tsx';
import { useTexts } from '../../../i18n/texts.ts';
import { askHost } from '../../../state/ask-host.ts';
import './document-dialog.css';

export interface DocumentDialogProps extends DocumentTextProps {
  readonly open: boolean;
  readonly title: string;
  readonly onClose: () => void;
}

/** Shows a text that comes with the application. */
export function DocumentDialog({ source, filename, ...frame }: DocumentDialogProps) {
  return (
    <DialogWindow {...frame} initialWidth={720} initialHeight={560} minWidth={480} minHeight={360}>
      <DocumentText key={filename} source={source} filename={filename} />
    </DialogWindow>
  );
}

interface DocumentTextProps {
  /** The request that reads it. */
  readonly source: 'getChangelogText' | 'getLicenseText';
  readonly filename: string;
}

function DocumentText({ source, filename }: DocumentTextProps) {
  const t = useTexts();
  const [text, setText] = useState<string>();
  useEffect(() => {
    void askHost((api) => api[source](filename)).then((answer) =>
      setText(answer.success ? answer.content : answer.error),
    );
  }, [source, filename]);
  return (
    <pre className="document" tabIndex={0}>
      {text ?? t('menu.licenseDialogLoading')}
    </pre>
  );
}
