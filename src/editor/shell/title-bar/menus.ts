import type { RecentProjectEntry } from '../../../bridge/project-operations.ts';
import type { BarMenu } from '../../controls/menu-bar.tsx';
import { buildCommands } from '../commands/build-commands.tsx';
import { editCommands } from '../commands/edit-commands.tsx';
import { changelogMenu, helpCommands } from '../commands/help-commands.tsx';
import { projectCommands, recentProjectsMenu } from '../commands/project-commands.tsx';
import {
  languageCommands,
  preferencesCommand,
  themeCommands,
} from '../commands/settings-commands.tsx';

/** The menus of the menu bar, from left to right. */
export function menuBarModel(
  projectOpened: boolean,
  recentProjects: readonly RecentProjectEntry[],
): readonly BarMenu[] {
  return [
    {
      id: 'project',
      label: 'menu.project',
      mnemonic: 'P',
      disabled: !projectOpened,
      entries: [
        projectCommands.new,
        projectCommands.open,
        projectCommands.examples,
        projectCommands.save,
        projectCommands.saveAs,
        projectCommands.close,
        projectCommands.export,
        'line',
        projectCommands.properties,
        recentProjectsMenu(recentProjects),
        'line',
        projectCommands.exit,
      ],
    },
    {
      id: 'edit',
      label: 'menu.edit',
      mnemonic: 'E',
      disabled: !projectOpened,
      entries: [
        editCommands.undo,
        editCommands.redo,
        'line',
        editCommands.cut,
        editCommands.copy,
        editCommands.paste,
        editCommands.delete,
        'line',
        editCommands.selectAll,
      ],
    },
    {
      id: 'build',
      label: 'menu.build',
      mnemonic: 'B',
      disabled: !projectOpened,
      entries: [
        buildCommands.generateCode,
        buildCommands.compile,
        buildCommands.run,
        'line',
        buildCommands.showCode,
        buildCommands.cleanCache,
      ],
    },
    { id: 'language', label: 'menu.language', mnemonic: 'L', entries: languageCommands },
    { id: 'theme', label: 'menu.theme', mnemonic: 'T', entries: themeCommands },
    { id: 'settings', label: 'menu.settings', mnemonic: 'S', entries: [preferencesCommand] },
    {
      id: 'help',
      label: 'menu.help',
      mnemonic: 'H',
      entries: [
        helpCommands.shortcuts,
        'line',
        helpCommands.exportLogs,
        'line',
        helpCommands.licenses,
        changelogMenu,
        helpCommands.about,
      ],
    },
  ];
}
