import type { KeyboardEvent } from 'react';
import { useTexts } from '../i18n/texts.ts';
import { FloatingWindow, type FloatingWindowProps } from './floating-window.tsx';
import { takeFocus } from './take-focus.ts';
import './dialog-window.css';

export interface DialogWindowProps extends Omit<FloatingWindowProps, 'onOpenChange'> {
  readonly onClose: () => void;
}

/**
 * A dialog beside which the rest of the page stays usable. It takes the focus when it opens, and
 * Escape closes it while the focus is inside. Unless told otherwise it has a button to close it.
 */
export function DialogWindow({ onClose, children, footer, ...frame }: DialogWindowProps) {
  const t = useTexts();
  const closeOnEscape = (press: KeyboardEvent) => {
    // An open list and an input method take the key for themselves.
    const isTaken = press.defaultPrevented || press.nativeEvent.isComposing;
    if (press.key === 'Escape' && !isTaken) onClose();
  };
  const closeButton = (
    <button type="button" className="btn primary" onClick={onClose}>
      {t('common.close')}
    </button>
  );
  return (
    // The window's elements lie elsewhere on the page. Their keys arrive here all the same.
    <div onKeyDown={closeOnEscape}>
      <FloatingWindow
        {...frame}
        onOpenChange={onClose}
        footer={footer === undefined ? closeButton : footer}
      >
        <div ref={startInside} className="dialog-content">
          {children}
        </div>
      </FloatingWindow>
    </div>
  );
}

/** In the dialog's first field, or else on the main button below. */
function startInside(content: HTMLElement | null): () => void {
  const frame = content?.closest('.window');
  const field = content?.querySelector<HTMLElement>(focusable);
  return takeFocus(frame, field ?? frame?.querySelector<HTMLElement>('.window-footer .primary'));
}

/** Of several tabs the chosen one. */
const focusable = 'input, [aria-selected="true"], button:not([role="tab"]), [tabindex="0"]';
