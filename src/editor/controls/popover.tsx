import { Popover as Toolkit } from 'radix-ui';
import type { ComponentProps, KeyboardEvent } from 'react';
import { arrowSteps } from './arrow-steps.ts';
import { isJoining } from './pressed-key.ts';
import { placeOf } from './use-one-tab-stop.ts';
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
        onKeyDown={followArrow}
        {...props}
        className={`popup popover ${className}`}
      />
    </Toolkit.Portal>
  );
}

/** Up and down lead from a search field into the list below it, and through the list. */
function followArrow(event: KeyboardEvent<HTMLElement>): void {
  const { currentTarget: panel, target, key } = event;
  const isUpOrDown = key === 'ArrowUp' || key === 'ArrowDown';
  if (!isUpOrDown || event.defaultPrevented || isJoining(event)) return;
  const stops = [...panel.querySelectorAll<HTMLElement>('input[type="text"], button:enabled')];
  const from = stops.findIndex((stop) => stop === target);
  const next = from < 0 ? undefined : stops[arrowSteps[key]?.(stops.map(placeOf), from) ?? -1];
  if (!next) return;
  event.preventDefault();
  next.focus();
}
