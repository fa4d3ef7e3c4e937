/*
 * Shows a window with one table row for each language, where it can be moved, renamed, given
 * replacement images, removed, or made the fallback or startup language. The table reads the
 * languages from the project and keeps no copy of its own. Each control sends its change to the
 * design store under the language's code, and the rows are drawn again from what the store then
 * holds.
 */
import { Trash2 } from 'lucide-react';
import type { ComponentProps } from 'react';
import { readI18n } from '../../model/texts/languages.ts';
import { DialogWindow } from '../controls/dialog-window.tsx';
import { MoveButtons } from '../controls/move-buttons.tsx';
import { useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';
import { useProjectFields } from '../state/use-design.ts';
import { LocalizedImagesEditor } from './localized-images-editor.tsx';
import { RemoveLanguageButton } from './remove-language-button.tsx';
import { TranslationCellInput } from './translation-cell-input.tsx';

export interface ManageLanguagesDialogProps {
  readonly open: boolean;
  readonly onClose: () => void;
}

/** The languages in the order in which the firmware counts them. */
export function ManageLanguagesDialog(props: ManageLanguagesDialogProps) {
  const t = useTexts();
  return (
    <DialogWindow
      {...props}
      title={t('i18nPanel.manageLanguages')}
      initialWidth={780}
      initialHeight={480}
      minWidth={600}
      minHeight={350}
    >
      <p className="hint">{t('i18nPanel.languageOrderHint')}</p>
      <LanguageTable />
    </DialogWindow>
  );
}

/**
 * Stands apart from the window, so that the window's frame needs nothing of the project and only
 * the table reads it.
 */
function LanguageTable() {
  const t = useTexts();
  const project = useProjectFields('i18n');
  // The startup language may be unset. The fallback language is then marked in both columns: with
  // fallback 'en' and no startup language, the row of 'en' has both marks. A startup language of
  // its own moves only the second mark.
  const { languages, fallbackLanguage, startupLanguage } = readI18n(project);
  return (
    <table className="language-table">
      <thead>
        <tr>
          <td />
          <th>{t('i18nPanel.langName')}</th>
          <th title={t('i18nPanel.langFallbackHint')}>{t('i18nPanel.langFallback')}</th>
          <th title={t('i18nPanel.langStartupHint')}>{t('i18nPanel.langStartup')}</th>
          <td />
        </tr>
      </thead>
      <tbody>
        {languages.map((language, place) => {
          // The place serves only the move buttons: with three languages, place 0 can't go up and
          // place 2 can't go down, and a single language can do neither. Rows are keyed by code
          // instead, so that a row keeps its fields, and a name half typed in them, when the order
          // changes.
          const { code, displayName } = language;
          return (
            <tr key={code}>
              <td>
                <MoveButtons
                  canMoveUp={place > 0}
                  canMoveDown={place < languages.length - 1}
                  onMoveUp={() => design.reorderLanguage(code, 'up')}
                  onMoveDown={() => design.reorderLanguage(code, 'down')}
                />
              </td>
              <td>
                <TranslationCellInput
                  aria-label={t('i18nPanel.langName')}
                  value={displayName}
                  onCommit={(name) => design.updateLanguage(code, { displayName: name })}
                />
              </td>
              <td>
                <LanguageChoice
                  name="fallback-language"
                  aria-label={`${t('i18nPanel.langFallback')}: ${displayName}`}
                  title={t('i18nPanel.langFallbackHint')}
                  checked={code === fallbackLanguage}
                  onClick={() => design.setFallbackLanguage(code)}
                />
              </td>
              <td>
                <LanguageChoice
                  name="startup-language"
                  aria-label={`${t('i18nPanel.langStartup')}: ${displayName}`}
                  title={t('i18nPanel.langStartupHint')}
                  checked={code === (startupLanguage || fallbackLanguage)}
                  onClick={() => design.setStartupLanguage(code)}
                />
              </td>
              <td>
                <span className="fields">
                  <LocalizedImagesEditor language={language} />
                  <RemoveLanguageButton language={language}>
                    <Trash2 size={14} />
                  </RemoveLanguageButton>
                </span>
              </td>
            </tr>
          );
        })}
      </tbody>
    </table>
  );
}

/** Also tells of a click on the language that is marked already, which may only stand in for a choice. */
function LanguageChoice(props: ComponentProps<'input'>) {
  // React warns about a checked field that has no onChange, and readOnly prevents that; it doesn't
  // keep a radio button from being clicked. A change event wouldn't come for a button that is
  // checked already, which is why the callers listen for onClick. The mark follows the checked
  // prop, so it moves once the store has taken the choice.
  return <input type="radio" readOnly {...props} />;
}
