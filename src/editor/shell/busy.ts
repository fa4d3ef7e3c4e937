import type { TextKey } from '../i18n/texts.ts';
import type { DesignState } from '../state/design-state.ts';
import { designStore } from '../state/design-store.ts';

/**
 * What the user is told who wants to build while a build or the simulator has the project. None
 * while it is free.
 */
export function busyText({ compileStage, isSimulationLocked }: DesignState): TextKey | undefined {
  if (compileStage) return 'logs.compiler.alreadyRunning';
  return isSimulationLocked ? 'logs.simulation.alreadyRunning' : undefined;
}

/** What can't be clicked can't be reached by the keyboard either. */
export function isPageCovered(): boolean {
  const isQuestionOpen = document.querySelector('.dialog-backdrop') !== null;
  return isQuestionOpen || busyText(designStore.getState()) !== undefined;
}
