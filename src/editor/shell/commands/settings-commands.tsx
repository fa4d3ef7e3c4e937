import { Settings } from 'lucide-react';
import type { UiLanguage } from '../../../bridge/app-operations.ts';
import type { Command } from '../../controls/command.ts';
import { changeUiLanguage, currentUiLanguage, type TextKey } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';

export const languageCommands: readonly Command[] = [
  languageCommand('zh-CN', 'menu.languageZhCN'),
  languageCommand('en-US', 'menu.languageEnUS'),
];

function languageCommand(language: UiLanguage, label: TextKey): Command {
  return {
    id: `language.${language}`,
    label,
    isChosen: () => currentUiLanguage() === language,
    run: () => changeUiLanguage(language),
  };
}

export const themeCommands: readonly Command[] = [
  themeCommand('light', 'menu.themeLight'),
  themeCommand('dark', 'menu.themeDark'),
  themeCommand('blue', 'menu.themeBlue'),
];

function themeCommand(theme: string, label: TextKey): Command {
  return {
    id: `theme.${theme}`,
    label,
    isChosen: (state) => state.theme === theme,
    run: () => design.setTheme(theme),
  };
}

export const preferencesCommand: Command = {
  id: 'settings.preferences',
  label: 'menu.preferences',
  icon: <Settings size={16} />,
  run: () => design.openPreferencesDialog(),
};
