import type { KeyboardEvent } from 'react';
import { useTexts } from '../i18n/texts.ts';
import { FloatingWindow, type FloatingWindowProps } from './floating-window.tsx';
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
        <div ref={takeFocus} className="dialog-content">
          {children}
        </div>
      </FloatingWindow>
    </div>
  );
}

/** Starts in the dialog's first field, or else on its first button below. Gives the focus back. */
function takeFocus(content: HTMLElement | null): (() => void) | undefined {
  const frame = content?.closest('.window');
  const focusedBefore = document.activeElement;
  const parts = [content, frame?.querySelector('.window-footer')];
  const first = parts.map((part) => part?.querySelector<HTMLElement>(focusable)).find(Boolean);
  first?.focus();
  return () => {
    const isInside = frame?.contains(document.activeElement);
    if (isInside && focusedBefore instanceof HTMLElement) focusedBefore.focus();
  };
}

const focusable = 'input, button, [tabindex="0"]';
