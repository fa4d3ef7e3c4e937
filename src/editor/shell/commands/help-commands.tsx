import { BookOpen, FileArchive, History, Info, Keyboard, Scale } from 'lucide-react';
import type { UiLanguage } from '../../../bridge/app-operations.ts';
import { documentLanguages, manualFile } from '../../../bridge/help-operations.ts';
import type { Command, Submenu } from '../../controls/command.ts';
import { currentUiLanguage, t } from '../../i18n/texts.ts';
import { askHost, logFailure } from '../../state/ask-host.ts';
import { shellStore } from '../shell-store.ts';

export const helpCommands = {
  /** In the language of the window. The menu offers each of them. */
  manual: {
    id: 'help.manual',
    label: 'shortcuts.help',
    keys: 'F1',
    worksWhileTyping: true,
    run: () => void openManual(currentUiLanguage() === 'zh-CN' ? 'zh-CN' : 'en-US'),
  },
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

export const manualMenu: Submenu = {
  id: 'help.manuals',
  label: 'menu.helpManual',
  icon: <BookOpen size={16} />,
  entries: inEachLanguage('help.manuals', (language) => void openManual(language)),
};

async function openManual(language: UiLanguage): Promise<void> {
  const answer = await askHost((api) => api.openHelp(manualFile(language)));
  if (answer.success) return;
  logFailure('logs.openManualFailed', answer.error);
  // The welcome page has no log, and that is where the manual is wanted most.
  const isMissing = answer.error === 'Manual not found';
  shellStore.setState({
    manualFailure: isMissing
      ? t('logs.manualNotReady')
      : t('logs.openManualFailed', { detail: answer.error }),
  });
}

export const changelogMenu: Submenu = {
  id: 'help.changelog',
  label: 'menu.helpChangelog',
  icon: <History size={16} />,
  entries: inEachLanguage('help.changelog', (language) =>
    shellStore.setState({ changelogFile: `changeLog_${documentLanguages[language]}.txt` }),
  ),
};

function inEachLanguage(id: string, open: (language: UiLanguage) => void): readonly Command[] {
  return (
    [
      ['zh-CN', 'menu.helpManualZhCN'],
      ['en-US', 'menu.helpManualEnUS'],
    ] as const
  ).map(([language, label]) => ({
    id: `${id}.${language}`,
    label,
    icon: <small>{documentLanguages[language].toUpperCase()}</small>,
    run: () => open(language),
  }));
}
