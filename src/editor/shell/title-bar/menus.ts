import type { Addresses } from '../../../bridge/help-operations.ts';
import type { RecentProjectEntry } from '../../../bridge/project-operations.ts';
import type { MenuEntry } from '../../controls/command.ts';
import type { BarMenu } from '../../controls/menu-bar.tsx';
import { buildCommands } from '../commands/build-commands.tsx';
import { editCommands } from '../commands/edit-commands.tsx';
import {
  changelogMenu,
  contactMenu,
  helpCommands,
  manualMenu,
} from '../commands/help-commands.tsx';
import { projectCommands, recentProjectsMenu } from '../commands/project-commands.tsx';
import {
  languageCommands,
  preferencesCommand,
  themeCommands,
} from '../commands/settings-commands.tsx';
import { shortcutsCommand } from '../shortcuts/shortcuts-dialog.tsx';
import type { titledMenus } from './titled-menus.ts';

/** The menu bar with all that it can do. */
export function menuBarModel(
  menus: ReturnType<typeof titledMenus>,
  recentProjects: readonly RecentProjectEntry[],
  addresses: Addresses,
): readonly BarMenu[] {
  const entries: Record<(typeof menus)[number]['id'], readonly MenuEntry[]> = {
    project: [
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
    edit: [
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
    build: [
      buildCommands.generateCode,
      buildCommands.compile,
      buildCommands.run,
      'line',
      buildCommands.showCode,
      buildCommands.cleanCache,
    ],
    language: languageCommands,
    theme: themeCommands,
    settings: [preferencesCommand],
    tools: [projectCommands.convertAppWizard],
    help: [
      manualMenu,
      shortcutsCommand,
      'line',
      helpCommands.exportLogs,
      'line',
      helpCommands.licenses,
      changelogMenu,
      ...contactMenu(addresses),
      helpCommands.about,
    ],
  };
  return menus.map((menu) => ({ ...menu, entries: entries[menu.id] }));
}
