import { DropdownMenu } from 'radix-ui';
import type { MenuEntry } from './command.ts';
import { MenuEntries } from './menu-entries.tsx';
import { useMenuFocus } from './use-menu-focus.ts';

export interface OpenMenu {
  /** Where the pointer was pressed, in the page's window. */
  readonly x: number;
  readonly y: number;
  readonly entries: readonly MenuEntry[];
}

export interface ContextMenuProps extends OpenMenu {
  readonly onClose: () => void;
  readonly closesOnLeave?: boolean;
}

/**
 * A menu at the pointer, open for as long as it is mounted. Mount it beside what reacts to the
 * pointer, not inside: React hands presses in the menu on to the elements around its mark-up.
 */
export function ContextMenu({ x, y, entries, onClose, closesOnLeave = false }: ContextMenuProps) {
  const { choose, content } = useMenuFocus(true);
  return (
    <DropdownMenu.Root open modal={false} onOpenChange={onClose}>
      <DropdownMenu.Trigger asChild>
        <span aria-hidden className="menu-point" style={{ left: x, top: y }} />
      </DropdownMenu.Trigger>
      <DropdownMenu.Portal>
        <DropdownMenu.Content
          className="popup menu"
          // Beside the pointer a menu moves up as far as it has to. Below it, it would turn over.
          side="right"
          align="start"
          collisionPadding={4}
          onPointerLeave={closesOnLeave ? onClose : undefined}
          {...content}
        >
          <MenuEntries entries={entries} parts={DropdownMenu} onChoose={choose} />
        </DropdownMenu.Content>
      </DropdownMenu.Portal>
    </DropdownMenu.Root>
  );
}
