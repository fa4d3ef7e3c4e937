import { CircleCheck, TriangleAlert } from 'lucide-react';
import { useTexts } from '../i18n/texts.ts';
import { hostApi } from '../state/host-api.ts';
import { DialogWindow } from './dialog-window.tsx';
import './success-window.css';

export interface SuccessWindowProps {
  readonly title: string;
  readonly message: string;
  readonly pathLabel: string;
  /** What was written. The window is open while there is a path. */
  readonly path: string | undefined;
  /** Shown in its place, such as the folder that several files went to. */
  readonly displayPath?: string;
  /** Such as what has happened to it since. */
  readonly note?: string;
  readonly fileNames?: readonly string[];
  readonly warnings?: readonly string[];
  readonly openFolderLabel: string;
  readonly onClose: () => void;
}

/** Tells that a file was written, and where. */
export function SuccessWindow({
  title,
  message,
  pathLabel,
  path,
  displayPath = path,
  note,
  fileNames = [],
  warnings = [],
  openFolderLabel,
  onClose,
}: SuccessWindowProps) {
  const t = useTexts();
  // The next file has other warnings, which need a height of their own.
  if (path === undefined) return null;
  return (
    <DialogWindow
      open
      onClose={onClose}
      title={title}
      initialWidth={440}
      initialHeight={200 + 18 * Math.min(fileNames.length, 5) + Math.min(heightOf(warnings), 200)}
      minWidth={360}
      minHeight={160}
      footer={
        <>
          <button
            type="button"
            className="btn"
            onClick={() => void hostApi()?.showProjectInFolder(path)}
          >
            {openFolderLabel}
          </button>
          <button type="button" className="btn primary" onClick={onClose}>
            {t('common.close')}
          </button>
        </>
      }
    >
      <div className="success">
        <p>
          <CircleCheck size={18} aria-hidden />
          {message}
        </p>
        {note && <p>{note}</p>}
        <div className="muted">{pathLabel}</div>
        <div className="detail">{displayPath}</div>
        {fileNames.length > 0 && (
          <ul className="success-files">
            {fileNames.map((name) => (
              <li key={name} className="cut" title={name}>
                {name}
              </li>
            ))}
          </ul>
        )}
        {warnings.map((warning) => (
          <p key={warning} className="success-warning">
            <TriangleAlert size={14} aria-hidden />
            {warning}
          </p>
        ))}
      </div>
    </DialogWindow>
  );
}

/** About what the warnings need at the window's first width. */
function heightOf(warnings: readonly string[]): number {
  const lines = warnings.map((warning) => Math.max(2, Math.ceil(warning.length / 50)));
  return lines.reduce((height, count) => height + 8 + 18 * count, 0);
}
