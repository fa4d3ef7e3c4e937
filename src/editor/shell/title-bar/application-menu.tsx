import { useEffect, useEffectEvent, useState } from 'react';
import type { Addresses } from '../../../bridge/help-operations.ts';
import { type BarMenu, MenuBar } from '../../controls/menu-bar.tsx';
import { isEscape, isJoining } from '../../controls/pressed-key.ts';
import { useTexts } from '../../i18n/texts.ts';
import { useRecentProjects } from '../../projects/recent-projects.ts';
import { hostApi } from '../../state/host-api.ts';
import { useDesign } from '../../state/use-design.ts';
import { isPageCovered } from '../busy.ts';
import { useShell } from '../shell-store.ts';
import { useGlobalShortcuts } from '../shortcuts/use-global-shortcuts.ts';
import { menuBarModel } from './menus.ts';
import { titledMenus } from './titled-menus.ts';

/** All commands, by menu and by key. */
export function ApplicationMenu() {
  const t = useTexts();
  const projectOpened = useDesign((state) => state.projectOpened);
  const recentProjects = useRecentProjects() ?? [];
  const convertsAppWizard = useShell((state) => state.convertsAppWizard);
  const menus = menuBarModel(
    titledMenus(projectOpened, convertsAppWizard),
    recentProjects,
    useAddresses(),
  );
  const [openMenu, setOpenMenu] = useState('');
  const underlinesMnemonics = useMnemonics(menus);
  useGlobalShortcuts();
  return (
    <MenuBar
      label={t('menu.applicationMenu')}
      menus={menus}
      openMenu={openMenu}
      onOpenMenuChange={setOpenMenu}
      underlinesMnemonics={underlinesMnemonics}
    />
  );
}

/** Where the maker is found. Nowhere until the host has told it. */
function useAddresses(): Addresses {
  const [addresses, setAddresses] = useState<Addresses>({});
  useEffect(() => {
    hostApi()
      ?.getAboutInfo()
      .then(
        (about) => setAddresses(about.addresses ?? {}),
        () => {},
      );
  }, []);
  return addresses;
}

/**
 * Alt and its letter open a menu; so does the letter alone after Alt was pressed and released by
 * itself. Answers whether the letters are marked for that.
 */
function useMnemonics(menus: readonly BarMenu[]): boolean {
  const [isHintShown, setIsHintShown] = useState(false);

  const openByLetter = useEffectEvent((press: KeyboardEvent) => {
    if (!isMnemonicPress(press, isHintShown) || isPageCovered()) return;
    const menu = menus.find(({ mnemonic }) => press.code === `Key${mnemonic}`);
    if (!menu) return;
    press.preventDefault();
    setIsHintShown(false);
    if (!menu.disabled) openMenu(menu);
  });

  useEffect(() => {
    const ending = new AbortController();
    // Alt held for something else, such as a click on the canvas, asks for no menu.
    let isAltAlone = false;
    const listen = <Type extends keyof WindowEventMap>(
      type: Type,
      listener: (event: WindowEventMap[Type]) => void,
    ) => window.addEventListener(type, listener, ending);

    listen('keydown', (press) => {
      isAltAlone = press.key === 'Alt' && !press.repeat;
      // The browser would go to its own menu.
      if (press.key === 'Alt') press.preventDefault();
      else if (isEscape(press)) setIsHintShown(false);
      else openByLetter(press);
    });
    listen('keyup', (release) => {
      if (release.key !== 'Alt') return;
      release.preventDefault();
      if (isAltAlone) setIsHintShown((isShown) => !isShown);
      isAltAlone = false;
    });
    listen('pointerdown', () => {
      isAltAlone = false;
    });
    listen('blur', () => {
      isAltAlone = false;
      setIsHintShown(false);
    });
    return () => ending.abort();
  }, []);
  return isHintShown;
}

/**
 * As the arrow key on its title does. Only then is the first entry chosen. The title takes the key
 * for itself, or it would move the selected widgets as well.
 */
function openMenu({ mnemonic }: BarMenu): void {
  const title = document.querySelector(`[aria-keyshortcuts="Alt+${mnemonic}"]`);
  title?.dispatchEvent(
    new KeyboardEvent('keydown', { key: 'ArrowDown', bubbles: true, cancelable: true }),
  );
}

function isMnemonicPress(press: KeyboardEvent, isHintShown: boolean): boolean {
  const { altKey, ctrlKey, metaKey, shiftKey, repeat } = press;
  return (
    (altKey || isHintShown) && !ctrlKey && !metaKey && !shiftKey && !isJoining(press) && !repeat
  );
}
