import { langEnumName } from '../../model/texts/enum-names.ts';
import type { I18nEntry, I18nLanguage } from '../../model/texts/i18n-table.ts';
import { ConfirmDialog } from '../controls/confirm-dialog.tsx';
import { useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';

export interface ImportedLanguagesQuestionProps {
  readonly codes: readonly string[];
  readonly languages: readonly I18nLanguage[];
  readonly onClose: () => void;
}

/** A translator's table may hold languages that the project lacks. Any other column may be a note. */
export function ImportedLanguagesQuestion({
  codes,
  languages,
  onClose,
}: ImportedLanguagesQuestionProps) {
  const t = useTexts();
  const texts = { codes: codes.join(', ') };
  const answer = (isWanted: boolean) => {
    const names = new Set(languages.map(({ displayName }) => displayName));
    for (const code of isWanted ? codes : []) {
      const name = ownNameOf(code);
      design.addLanguage({ code, displayName: names.has(name) ? code : name });
    }
    if (!isWanted) design.addLog(t('i18nPanel.importedOtherLanguages', texts), 'warn');
    onClose();
  };
  return (
    <ConfirmDialog
      heading={t('i18nPanel.addImportedLanguagesTitle')}
      subtext={t('i18nPanel.addImportedLanguages', texts)}
      confirmLabel={t('common.add')}
      onAnswer={answer}
    />
  );
}

/** Whose texts no table shows. Some have the C constant of another, so they can't be added. */
export function otherLanguages(
  entries: readonly I18nEntry[],
  languages: readonly I18nLanguage[] = [],
): { readonly addable: readonly string[]; readonly clashing: readonly string[] } {
  const known = new Set(languages.map(({ code }) => code));
  const constants = new Set([...known].map(langEnumName));
  const addable: string[] = [];
  const clashing: string[] = [];
  for (const code of new Set(entries.flatMap(({ values }) => Object.keys(values)))) {
    if (!code || known.has(code)) continue;
    (constants.has(langEnumName(code)) ? clashing : addable).push(code);
    constants.add(langEnumName(code));
  }
  return { addable, clashing };
}

/** "Deutsch" for "de". */
function ownNameOf(code: string): string {
  try {
    const name = new Intl.DisplayNames([code], { type: 'language' }).of(code) ?? code;
    return name.charAt(0).toLocaleUpperCase(code) + name.slice(1);
  } catch {
    // It is no code of a language.
    return code;
  }
}
