import { type KeyboardEvent, type ReactNode, useLayoutEffect, useRef } from 'react';
import { createPortal } from 'react-dom';
import { takeFocus } from '../../../controls/take-focus.ts';
import './page-cover.css';

export interface PageCoverProps {
  /** What the user waits for. */
  readonly text: string;
  readonly icon: ReactNode;
  readonly className: string;
  /** What stands below it, with one button at most. */
  readonly children?: ReactNode;
}

/**
 * Keeps the user from the whole page, by pointer and by keyboard. Unlike a modal dialog it lets the
 * focus go to a question that comes up meanwhile.
 */
export function PageCover({ text, icon, className, children }: PageCoverProps) {
  const cover = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => takeFocus(cover.current, cover.current), []);
  useLayoutEffect(() => {
    // The button that had it may be gone by now.
    if (document.activeElement === document.body) cover.current?.focus();
  });
  return createPortal(
    <div
      ref={cover}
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

function stayInside(press: KeyboardEvent<HTMLElement>): void {
  if (press.key !== 'Tab') return;
  press.preventDefault();
  press.currentTarget.querySelector('button')?.focus();
}
