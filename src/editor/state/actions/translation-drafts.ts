import { newId } from '../../../base/ids.ts';
import { filterSame, mapSame } from '../../../base/lists.ts';
import type { DesignState, TranslationDraft } from '../design-state.ts';
import { setTranslationValue } from './translations.ts';

/** Opens the window of a translation, or brings it to the front. */
export function openTranslation(state: DesignState, key: string, language: string): DesignState {
  const { translationDrafts: drafts } = state;
  const isOpen = (draft: TranslationDraft) => draft.key === key && draft.language === language;
  return {
    ...state,
    translationDrafts: drafts.some(isOpen)
      ? drafts.map((draft) => (isOpen(draft) ? { ...draft, openings: draft.openings + 1 } : draft))
      : [...drafts, { id: newId(), key, language, openings: 1 }],
  };
}

export function typeTranslation(state: DesignState, id: string, text: string): DesignState {
  const type = (draft: TranslationDraft) => (draft.id === id ? { ...draft, text } : draft);
  return { ...state, translationDrafts: mapSame(state.translationDrafts, type) };
}

export function closeTranslation(state: DesignState, id: string): DesignState {
  const translationDrafts = filterSame(state.translationDrafts, (draft) => draft.id !== id);
  return { ...state, translationDrafts };
}

/** Gives the key its new text. */
export function confirmTranslation(state: DesignState, id: string): DesignState {
  const draft = state.translationDrafts.find((other) => other.id === id);
  if (!draft) return state;
  const { key, language, text } = draft;
  const closed = closeTranslation(state, id);
  return text === undefined ? closed : setTranslationValue(closed, key, language, text);
}
