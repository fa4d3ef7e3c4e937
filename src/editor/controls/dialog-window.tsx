import { useTexts } from '../i18n/texts.ts';
import { FloatingWindow, type FloatingWindowProps } from './floating-window.tsx';
import './dialog-window.css';

export interface DialogWindowProps extends Omit<FloatingWindowProps, 'onOpenChange' | 'name'> {
  /** Windows of one title share their size. */
  readonly title: string;
  readonly onClose: () => void;
}

/** A dialog beside which the rest of the page stays usable. Unless told otherwise, a button closes it. */
export function DialogWindow({ onClose, children, footer, ...frame }: DialogWindowProps) {
  const t = useTexts();
  const closeButton = (
    <button type="button" className="btn primary" onClick={() => onClose()}>
      {t('common.close')}
    </button>
  );
  return (
    <FloatingWindow
      {...frame}
      name={frame.title}
      onOpenChange={() => onClose()}
      footer={footer === undefined ? closeButton : footer}
    >
      <div className="dialog-content">{children}</div>
    </FloatingWindow>
  );
}
