import { ownValue } from '../../base/own-value.ts';
import { enteredChanges } from '../../model/timers/timer-batch.ts';
import { isUnsaved } from './code-tabs.ts';
import type { DesignState, TranslationDraft } from './design-state.ts';
import { isSameValue } from './same-value.ts';

/** What changes with the user's work. */
export const workFields = [
  'kzProject',
  'codeTabs',
  'actionDraft',
  'translationDrafts',
  'timerBatch',
  'pickerDrafts',
] as const satisfies readonly (keyof DesignState)[];

/** Whether something of the open project would be lost with it. */
export function hasUnsavedWork(state: DesignState): boolean {
  return (
    state.isProjectDirty ||
    unsavedCustomFiles(state).length > 0 ||
    hasUnfinishedAction(state) ||
    hasUnconfirmedEntry(state)
  );
}

/** The user's own files whose text in the code view is not that on disk. */
export function unsavedCustomFiles({ codeTabs }: DesignState): readonly string[] {
  return codeTabs.tabs.filter(isUnsaved).map(({ relativePath }) => relativePath);
}

/** Something was done in the dialog for new actions, which is still open. */
export function hasUnfinishedAction({ actionDraft }: DesignState): boolean {
  if (!actionDraft) return false;
  const { dialog, openedWith } = actionDraft;
  return !isSameValue(dialog.targets, openedWith);
}

/** Something else was typed or chosen, and its window or panel still waits for an OK. */
export function hasUnconfirmedEntry(state: DesignState): boolean {
  const { kzProject, translationDrafts, timerBatch, pickerDrafts } = state;
  return (
    pickerDrafts.length > 0 ||
    (kzProject !== null && enteredChanges(kzProject, timerBatch).length > 0) ||
    translationDrafts.some(
      (draft) => draft.text !== undefined && draft.text !== storedTranslation(state, draft),
    )
  );
}

/** The text of a key in a language; empty without one. */
export function storedTranslation(
  { kzProject }: Pick<DesignState, 'kzProject'>,
  { key, language }: Pick<TranslationDraft, 'key' | 'language'>,
): string {
  const entry = kzProject?.i18n?.entries.find((other) => other.key === key);
  return ownValue(entry?.values ?? {}, language) ?? '';
}
