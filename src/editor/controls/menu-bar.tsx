import { Menubar } from 'radix-ui';
import type { MenuEntry } from './command.ts';
import { MenuEntries } from './menu-entries.tsx';
import { MenuTitle, type TitledMenu } from './menu-titles.tsx';
import { useMenuFocus } from './use-menu-focus.ts';

export interface MenuBarProps {
  readonly label: string;
  readonly menus: readonly BarMenu[];
  /** The id of the open menu, or an empty text. */
  readonly openMenu: string;
  readonly onOpenMenuChange: (id: string) => void;
  readonly underlinesMnemonics: boolean;
}

export interface BarMenu extends TitledMenu {
  readonly entries: readonly MenuEntry[];
}

/** The menus of the whole application. Its owner listens for the mnemonics. */
export function MenuBar({
  label,
  menus,
  openMenu,
  onOpenMenuChange,
  underlinesMnemonics,
}: MenuBarProps) {
  const { choose, content } = useMenuFocus(openMenu !== '');
  return (
    <Menubar.Root
      className="menu-bar"
      aria-label={label}
      value={openMenu}
      onValueChange={onOpenMenuChange}
    >
      {menus.map((menu) => (
        <Menubar.Menu key={menu.id} value={menu.id}>
          <Menubar.Trigger disabled={menu.disabled} aria-keyshortcuts={`Alt+${menu.mnemonic}`}>
            <MenuTitle menu={menu} isUnderlined={underlinesMnemonics} />
          </Menubar.Trigger>
          {menu.id === openMenu && (
            <Menubar.Portal>
              <Menubar.Content className="popup menu" collisionPadding={4} {...content}>
                <MenuEntries entries={menu.entries} parts={Menubar} onChoose={choose} />
              </Menubar.Content>
            </Menubar.Portal>
          )}
        </Menubar.Menu>
      ))}
    </Menubar.Root>
  );
}
