import { CircleCheck } from 'lucide-react';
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
  readonly openFolderLabel: string;
  readonly onClose: () => void;
}

/** Tells that a file was written, and where. */
export function SuccessWindow({
  title,
  message,
  pathLabel,
  path,
  openFolderLabel,
  onClose,
}: SuccessWindowProps) {
  const t = useTexts();
  return (
    <DialogWindow
      open={path !== undefined}
      onClose={onClose}
      title={title}
      initialWidth={440}
      initialHeight={200}
      minWidth={360}
      minHeight={160}
      footer={
        <>
          <button
            type="button"
            className="btn"
            onClick={() => path && void hostApi()?.showProjectInFolder(path)}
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
        <div className="muted">{pathLabel}</div>
        <div className="detail">{path}</div>
      </div>
    </DialogWindow>
  );
}
