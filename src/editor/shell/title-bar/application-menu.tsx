import { useEffect, useState } from 'react';
import type { Addresses } from '../../../bridge/help-operations.ts';
import { MenuBar } from '../../controls/menu-bar.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { useRecentProjects } from '../../projects/recent-projects.ts';
import { hostApi } from '../../state/host-api.ts';
import { useDesign } from '../../state/use-design.ts';
import { useShell } from '../shell-store.ts';
import { useGlobalShortcuts } from '../shortcuts/use-global-shortcuts.ts';
import { menuBarModel } from './menus.ts';
import { titledMenus } from './titled-menus.ts';
import { useMnemonics } from './use-mnemonics.ts';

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

/** None until the host has told them. */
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
