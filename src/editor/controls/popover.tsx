import { Popover as Toolkit } from 'radix-ui';
import type { ComponentProps } from 'react';
import './popover.css';
import './popup.css';

export const Popover = Toolkit.Root;

/** Around the button that opens and closes the panel. */
export function PopoverToggle(props: ComponentProps<typeof Toolkit.Trigger>) {
  return <Toolkit.Trigger asChild {...props} />;
}

export interface PopoverPanelProps extends ComponentProps<typeof Toolkit.Content> {
  /** For screen readers: what the panel is for. */
  readonly label: string;
}

/** What a button unfolds: a small editor, or a list with a search field. Above every window. */
export function PopoverPanel({ label, className = '', ...props }: PopoverPanelProps) {
  return (
    <Toolkit.Portal>
      <Toolkit.Content
        aria-label={label}
        sideOffset={4}
        collisionPadding={4}
        {...props}
        className={`popup popover ${className}`}
      />
    </Toolkit.Portal>
  );
}
