import { Menubar } from 'radix-ui';
import { type TextKey, useTexts } from '../i18n/texts.ts';
import type { MenuEntry } from './command.ts';
import { MenuEntries } from './menu-entries.tsx';
import { useHasStarted } from './use-has-started.ts';
import { useMenuFocus } from './use-menu-focus.ts';

export interface MenuBarProps {
  readonly label: string;
  readonly menus: readonly BarMenu[];
  /** The id of the open menu, or an empty text. */
  readonly openMenu: string;
  readonly onOpenMenuChange: (id: string) => void;
  readonly underlinesMnemonics: boolean;
}

export interface BarMenu {
  readonly id: string;
  readonly label: TextKey;
  /** The letter that opens the menu together with Alt. */
  readonly mnemonic: string;
  readonly disabled?: boolean;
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
  if (!useHasStarted()) return <MenuTitles menus={menus} />;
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

/** How the closed menus look, which is all that the page's first picture needs. */
function MenuTitles({ menus }: Pick<MenuBarProps, 'menus'>) {
  return (
    <div className="menu-bar">
      {menus.map((menu) => (
        <button key={menu.id} type="button" disabled={menu.disabled}>
          <MenuTitle menu={menu} />
        </button>
      ))}
    </div>
  );
}

interface MenuTitleProps {
  readonly menu: BarMenu;
  readonly isUnderlined?: boolean;
}

function MenuTitle({ menu: { label, mnemonic }, isUnderlined = false }: MenuTitleProps) {
  const t = useTexts();
  return (
    <>
      {t(label)}(<span className={isUnderlined ? 'mnemonic' : ''}>{mnemonic}</span>)
    </>
  );
}
