import { createPromptSlot } from '../../state/prompt-slot.ts';
import { isWarningSuppressed } from '../../state/warnings.ts';

const question = createPromptSlot<void, boolean>(true);

/** The dialog that asks, or none. */
export const setBuildConfirmOpener = question.register;

/** Generating replaces what the user may have changed by hand. */
export async function confirmBuildOverwrite(): Promise<boolean> {
  return isWarningSuppressed('simulationOverwrite') || question.request();
}
