import { t } from '../i18n/texts.ts';
import type { DesignState } from '../state/design-state.ts';
import type { Draft } from './draft.ts';

const causes = {
  screen: 'logs.mcp.undoCleared',
  component: 'logs.mcp.undoClearedByComponent',
} as const;

/** Another document begins with nothing to undo, and the user is to know why. */
export function tellDiscardedSteps(
  draft: Draft,
  { past }: DesignState,
  cause: keyof typeof causes,
): number {
  // The last one is the step that the call itself may become.
  const count = past.length - 1;
  if (count > 0) draft.design.addLog(t(causes[cause], { count }), 'warn');
  return count;
}
