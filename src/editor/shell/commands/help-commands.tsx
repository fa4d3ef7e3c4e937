import { FileArchive, History, Info, Keyboard, Scale } from 'lucide-react';
import type { Command, Submenu } from '../../controls/command.ts';
import type { TextKey } from '../../i18n/texts.ts';
import { askHost, logFailure } from '../../state/ask-host.ts';
import { shellStore } from '../shell-store.ts';

export const helpCommands = {
  shortcuts: {
    id: 'help.shortcuts',
    label: 'menu.shortcuts',
    keys: 'Ctrl+/',
    worksWhileTyping: true,
    icon: <Keyboard size={16} />,
    run: () => shellStore.setState({ isShortcutsOpen: true }),
  },
  exportLogs: {
    id: 'help.exportLogs',
    label: 'menu.helpExportLogs',
    icon: <FileArchive size={16} />,
    run: () => void exportLogs(),
  },
  licenses: {
    id: 'help.licenses',
    label: 'menu.helpLicenses',
    icon: <Scale size={16} />,
    run: () => shellStore.setState({ isLicensesOpen: true }),
  },
  about: {
    id: 'help.about',
    label: 'menu.about',
    icon: <Info size={16} />,
    run: () => shellStore.setState({ isAboutOpen: true }),
  },
} satisfies Record<string, Command>;

async function exportLogs(): Promise<void> {
  const answer = await askHost((api) => api.appLogExport());
  if (answer.success) shellStore.setState({ exportedLogs: answer.filePath });
  else logFailure('logs.exportLogsFailed', answer.error);
}

export const changelogMenu: Submenu = {
  id: 'help.changelog',
  label: 'menu.helpChangelog',
  icon: <History size={16} />,
  entries: [
    changelogCommand('cn', 'menu.helpManualZhCN'),
    changelogCommand('en', 'menu.helpManualEnUS'),
  ],
};

function changelogCommand(language: 'cn' | 'en', label: TextKey): Command {
  return {
    id: `help.changelog.${language}`,
    label,
    icon: <small>{language.toUpperCase()}</small>,
    run: () => shellStore.setState({ changelogFile: `changeLog_${language}.txt` }),
  };
}
