import { DropdownMenu } from 'radix-ui';
import type { ReactNode } from 'react';
import type { MenuEntry } from './command.ts';
import { MenuEntries } from './menu-entries.tsx';

export interface MenuButtonProps {
  /** The button itself. */
  readonly children: ReactNode;
  readonly entries: readonly MenuEntry[];
}

/** A button that unfolds a menu. */
export function MenuButton({ children, entries }: MenuButtonProps) {
  return (
    <DropdownMenu.Root modal={false}>
      <DropdownMenu.Trigger asChild>{children}</DropdownMenu.Trigger>
      <DropdownMenu.Portal>
        <DropdownMenu.Content
          className="popup menu"
          align="start"
          sideOffset={4}
          collisionPadding={4}
        >
          <MenuEntries entries={entries} parts={DropdownMenu} />
        </DropdownMenu.Content>
      </DropdownMenu.Portal>
    </DropdownMenu.Root>
  );
}
