/*
 * Builds the commands that choose the interface language and the theme, and the one that opens the
 * preferences. Language commands are made from `uiLanguages`, so a language added there gets its
 * command here, while the themes are listed by hand. Both kinds tell through `isChosen` whether
 * they are the current choice.
 */
import { Settings } from 'lucide-react';
import type { Command } from '../../controls/command.ts';
import { openDialog } from '../../controls/open-dialog.tsx';
import {
  changeUiLanguage,
  currentUiLanguage,
  type TextKey,
  uiLanguages,
} from '../../i18n/texts.ts';
import { PreferencesDialog } from '../../preferences/preferences-dialog.tsx';
import { design } from '../../state/design-store.ts';
import { uiLanguageNames } from '../ui-language.ts';

export const languageCommands = uiLanguages.map((language): Command => ({
  id: `language.${language}`,
  label: uiLanguageNames[language],
  // Asks for the language on each call, since a value read while the module loads would be stale
  // after a change.
  isChosen: () => currentUiLanguage() === language,
  run: () => changeUiLanguage(language),
}));

export const themeCommands: readonly Command[] = [
  themeCommand('light', 'menu.themeLight'),
  themeCommand('dark', 'menu.themeDark'),
  themeCommand('blue', 'menu.themeBlue'),
];

/**
 * Has to stay a function declaration: the list above calls it while the module loads, before this
 * line is reached.
 */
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
  run: () => openDialog(PreferencesDialog),
};
