/*
 * Edits the languages of a project: the list itself, the fallback and startup codes, and the
 * language shown on the canvas. A state goes in and a state comes out, and a request that changes
 * nothing is meant to give back the same one. Changes to the table pass through editI18n; updating
 * and moving narrow that further to the list with editLanguages. The preview language lies in the
 * state beside the project, so switching the feature and removing a language have to set it
 * separately.
 */
import {
  type Change,
  changeFields,
  each,
  filterValues,
  patchFields,
} from '../../../base/change-fields.ts';
import { clampValue } from '../../../base/clamp-value.ts';
import { filterSame } from '../../../base/lists.ts';
import { createDefaultI18n } from '../../../model/texts/i18n-defaults.ts';
import type { I18nLanguage, I18nTable } from '../../../model/texts/i18n-table.ts';
import type { DesignState, TranslationDraft } from '../design-state.ts';
import { editI18n } from '../i18n-edits.ts';
import { withPreference } from '../preference-edits.ts';
import { editProject } from '../project-edits.ts';

/** The language that the canvas shows. */
export function setPreviewLanguage(state: DesignState, code: string): DesignState {
  return withPreference(state, 'previewLanguage', code);
}

export function setUseMultiLanguage(state: DesignState, useMultiLanguage: boolean): DesignState {
  if (!state.kzProject) return state;
  // A table that exists is kept when the feature is switched off, so its texts are there again
  // when it is switched on. The default table is created only where none exists.
  const { settings = {}, i18n = useMultiLanguage ? createDefaultI18n() : undefined } =
    state.kzProject;
  // A preview of 'de' stays; an empty one takes the fallback, say 'en'. Switching off empties it.
  const previewLanguage = useMultiLanguage
    ? state.previewLanguage || i18n?.fallbackLanguage || ''
    : '';
  const edited = editProject(state, (project) =>
    patchFields(project, { i18n, settings: patchFields(settings, { useMultiLanguage }) }),
  );
  return patchFields(edited, { previewLanguage });
}

/** The first language is also the fallback. */
export function addLanguage(state: DesignState, language: I18nLanguage): DesignState {
  return editI18n(state, (i18n) => {
    // The code is the key by which languages and their texts are found, so a second language with
    // the same code is ignored.
    if (i18n.languages.some(({ code }) => code === language.code)) return i18n;
    return {
      ...i18n,
      languages: [...i18n.languages, language],
      fallbackLanguage: i18n.fallbackLanguage || language.code,
    };
  });
}

export function updateLanguage(
  state: DesignState,
  code: string,
  patch: Partial<I18nLanguage>,
): DesignState {
  return editLanguages(
    state,
    each((language) => (language.code === code ? patchFields(language, patch) : language)),
  );
}

/** Removes a language with all its texts, also those that are being written. */
export function removeLanguage(state: DesignState, code: string): DesignState {
  // The new table is put together from its four fields without a spread, so a field that is added
  // to the table has to be named here too.
  const edited = editI18n(state, (i18n) => {
    // An unknown code drops nothing and leaves the same list, which ends the edit here.
    const languages = filterSame(i18n.languages, (language) => language.code !== code);
    if (languages === i18n.languages) return i18n;
    const { fallbackLanguage, startupLanguage, entries } = i18n;
    return {
      languages,
      fallbackLanguage: fallbackLanguage === code ? (languages[0]?.code ?? '') : fallbackLanguage,
      startupLanguage: startupLanguage === code ? undefined : startupLanguage,
      entries: entries.map((entry) =>
        changeFields(entry, {
          // Texts are stored by language code; one left behind would show up again if that
          // language were added later.
          values: (texts) => filterValues(texts, (_, other) => other !== code),
        }),
      ),
    };
  });
  // Without a change to the table, drafts and preview stay as they are too.
  if (edited === state) return state;
  const isOther = ({ language }: TranslationDraft) => language !== code;
  const translationDrafts = filterSame(state.translationDrafts, isOther);
  const { previewLanguage } = state;
  // Read after the removal, so it can't be the language that has just gone. Removing 'en' from en,
  // de gives 'de'; removing the last one gives an empty code.
  const first = edited.kzProject?.i18n?.languages[0]?.code ?? '';
  return {
    ...edited,
    translationDrafts,
    previewLanguage: previewLanguage === code ? first : previewLanguage,
  };
}

export function setFallbackLanguage(state: DesignState, fallbackLanguage: string): DesignState {
  return editI18n(state, (i18n) => patchFields(i18n, { fallbackLanguage }));
}

/** An empty code leaves the choice to the fallback language. */
export function setStartupLanguage(state: DesignState, code: string): DesignState {
  return editI18n(state, (i18n) => patchFields(i18n, { startupLanguage: code || undefined }));
}

export function reorderLanguage(
  state: DesignState,
  code: string,
  direction: 'up' | 'down',
): DesignState {
  // Up means a lower index. The first language would go to -1, which moveLanguage clamps to 0, so
  // it stays.
  return moveLanguage(state, code, (index) => index + (direction === 'up' ? -1 : 1));
}

export function moveLanguageTo(state: DesignState, code: string, index: number): DesignState {
  return moveLanguage(state, code, () => index);
}

function moveLanguage(
  state: DesignState,
  code: string,
  newIndexOf: (index: number) => number,
): DesignState {
  return editLanguages(state, (languages) => {
    // An unknown code gives index -1 and no language, and the list is returned unchanged.
    const index = languages.findIndex((language) => language.code === code);
    const language = languages[index];
    const newIndex = clampValue(newIndexOf(index), 0, languages.length - 1);
    if (!language || newIndex === index) return languages;
    // The new index counts in the list without the moved language: en, de, fr with 'en' moved to 2
    // becomes de, fr and then de, fr, en.
    return languages.toSpliced(index, 1).toSpliced(newIndex, 0, language);
  });
}

function editLanguages(state: DesignState, edit: Change<I18nTable['languages']>): DesignState {
  return editI18n(state, (i18n) => changeFields(i18n, { languages: edit }));
}
