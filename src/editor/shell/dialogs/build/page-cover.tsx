import type { KeyboardEvent, ReactNode } from 'react';
import { createPortal } from 'react-dom';
import { takeFocus } from '../../../controls/take-focus.ts';
import './page-cover.css';

export interface PageCoverProps {
  /** What the user waits for. */
  readonly text: string;
  readonly icon: ReactNode;
  readonly className: string;
  /** At most one button. */
  readonly children?: ReactNode;
}

/**
 * Keeps the user from the whole page, by pointer and by keyboard. Unlike a modal dialog it lets the
 * focus go to a question that comes up meanwhile.
 */
export function PageCover({ text, icon, className, children }: PageCoverProps) {
  return createPortal(
    <div
      ref={holdFocus}
      role="dialog"
      aria-modal
      aria-label={text}
      tabIndex={-1}
      className={`page-cover ${className}`}
      onKeyDown={stayInside}
    >
      <div className="window">
        {icon}
        {text}
        {children}
      </div>
    </div>,
    document.body,
  );
}

const holdFocus = (cover: HTMLElement | null) => takeFocus(cover, cover);

function stayInside(press: KeyboardEvent<HTMLElement>): void {
  if (press.key !== 'Tab') return;
  press.preventDefault();
  press.currentTarget.querySelector('button')?.focus();
}
