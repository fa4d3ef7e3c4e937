import { Dialog } from 'radix-ui';
import type { ReactNode } from 'react';
import { useFocusReturn } from '../../../controls/use-focus-return.ts';
import './page-cover.css';

export interface PageCoverProps {
  /** What the user waits for. */
  readonly text: string;
  readonly icon: ReactNode;
  readonly className: string;
  readonly children?: ReactNode;
}

/** Keeps the user from the whole page, by pointer and by keyboard. */
export function PageCover({ text, icon, className, children }: PageCoverProps) {
  const returnFocus = useFocusReturn();
  return (
    // Nothing the user does closes it.
    <Dialog.Root open>
      <Dialog.Portal>
        <Dialog.Content
          className={`page-cover ${className}`}
          aria-describedby={undefined}
          onCloseAutoFocus={returnFocus}
        >
          <div className="window">
            {icon}
            <Dialog.Title>{text}</Dialog.Title>
            {children}
          </div>
        </Dialog.Content>
      </Dialog.Portal>
    </Dialog.Root>
  );
}
