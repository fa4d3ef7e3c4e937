import { type TextKey, useTexts } from '../i18n/texts.ts';
import './menu.css';

export interface TitledMenu {
  readonly id: string;
  readonly label: TextKey;
  /** The letter that opens the menu together with Alt. */
  readonly mnemonic: string;
  readonly disabled?: boolean;
}

/** Stands in for the menu bar until that is loaded, and looks the same. */
export function MenuTitles({ menus }: { readonly menus: readonly TitledMenu[] }) {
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
  readonly menu: TitledMenu;
  readonly isUnderlined?: boolean;
}

export function MenuTitle({ menu: { label, mnemonic }, isUnderlined = false }: MenuTitleProps) {
  const t = useTexts();
  return (
    <>
      {t(label)}(<span className={isUnderlined ? 'mnemonic' : ''}>{mnemonic}</span>)
    </>
  );
}
