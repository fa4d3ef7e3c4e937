import { useEffect, useState } from 'react';
import { DialogWindow } from '../../../controls/dialog-window.tsx';
import type { OpenedDialogProps } from '../../../controls/open-dialog.tsx';
import { useTexts } from '../../../i18n/texts.ts';
import { askHost } from '../../../state/ask-host.ts';
import './document-dialog.css';

/** The licences of what comes with the application. */
export function LicensesDialog({ onClose }: OpenedDialogProps) {
  const t = useTexts();
  return (
    <DocumentDialog
      title={t('menu.helpLicenses')}
      source="getLicenseText"
      filename="LICENSES.txt"
      onClose={onClose}
    />
  );
}

interface ChangelogDialogProps extends OpenedDialogProps {
  readonly filename: string;
}

export function ChangelogDialog({ filename, onClose }: ChangelogDialogProps) {
  const t = useTexts();
  return (
    <DocumentDialog
      title={t('menu.helpChangelog')}
      source="getChangelogText"
      filename={filename}
      onClose={onClose}
    />
  );
}

interface DocumentDialogProps extends DocumentTextProps {
  readonly title: string;
  readonly onClose: () => void;
}

function DocumentDialog({ source, filename, ...frame }: DocumentDialogProps) {
  return (
    <DialogWindow
      {...frame}
      open
      initialWidth={720}
      initialHeight={560}
      minWidth={480}
      minHeight={360}
    >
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
