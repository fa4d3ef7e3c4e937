import { isUnsaved } from './code-tabs.ts';
import type { DesignState } from './design-state.ts';

/** Whether something of the open project would be lost with it. */
export function hasUnsavedWork(state: DesignState): boolean {
  return state.isProjectDirty || unsavedCustomFiles(state).length > 0;
}

/** The user's own files whose text in the code view is not that on disk. */
export function unsavedCustomFiles({ codeTabs }: DesignState): readonly string[] {
  return codeTabs.tabs.filter(isUnsaved).map(({ relativePath }) => relativePath);
}
