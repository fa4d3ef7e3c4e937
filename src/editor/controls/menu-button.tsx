import { DropdownMenu } from 'radix-ui';
import { type ReactNode, useState } from 'react';
import type { MenuEntry } from './command.ts';
import { MenuEntries } from './menu-entries.tsx';
import { useMenuFocus } from './use-menu-focus.ts';

export interface MenuButtonProps {
  /** The button itself. */
  readonly children: ReactNode;
  readonly entries: readonly MenuEntry[];
}

/** A button that unfolds a menu. */
export function MenuButton({ children, entries }: MenuButtonProps) {
  const [isOpen, setIsOpen] = useState(false);
  const { choose, content } = useMenuFocus(isOpen);
  return (
    <DropdownMenu.Root modal={false} open={isOpen} onOpenChange={setIsOpen}>
      <DropdownMenu.Trigger asChild>{children}</DropdownMenu.Trigger>
      <DropdownMenu.Portal>
        <DropdownMenu.Content
          className="popup menu"
          align="start"
          sideOffset={4}
          collisionPadding={4}
          {...content}
        >
          <MenuEntries entries={entries} parts={DropdownMenu} onChoose={choose} />
        </DropdownMenu.Content>
      </DropdownMenu.Portal>
    </DropdownMenu.Root>
  );
}
