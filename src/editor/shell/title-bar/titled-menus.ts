import type { TitledMenu } from '../../controls/menu-titles.tsx';

/** The menus of the menu bar, from left to right. There are tools only when a plug-in brings them. */
export const titledMenus = (projectOpened: boolean, hasTools: boolean) =>
  allMenus(projectOpened).filter(({ id }) => id !== 'tools' || hasTools);

const allMenus = (projectOpened: boolean) =>
  [
    { id: 'project', label: 'menu.project', mnemonic: 'P', disabled: !projectOpened },
    { id: 'edit', label: 'menu.edit', mnemonic: 'E', disabled: !projectOpened },
    { id: 'build', label: 'menu.build', mnemonic: 'B', disabled: !projectOpened },
    { id: 'language', label: 'menu.language', mnemonic: 'L' },
    { id: 'theme', label: 'menu.theme', mnemonic: 'T' },
    { id: 'settings', label: 'menu.settings', mnemonic: 'S' },
    { id: 'tools', label: 'menu.tools', mnemonic: 'O' },
    { id: 'help', label: 'menu.help', mnemonic: 'H' },
  ] as const satisfies readonly TitledMenu[];
