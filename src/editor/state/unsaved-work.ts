import { isUnsaved } from './code-tabs.ts';
import type { DesignState } from './design-state.ts';
import { isSameValue } from './same-value.ts';

/** Whether something of the open project would be lost with it. */
export function hasUnsavedWork(state: DesignState): boolean {
  return state.isProjectDirty || unsavedCustomFiles(state).length > 0 || hasUnfinishedAction(state);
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
