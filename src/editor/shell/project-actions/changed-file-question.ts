import { createPromptSlot } from '../../state/prompt-slot.ts';

/** What becomes of a project file that somebody else has changed. */
export type ChangedFileAnswer = 'overwrite' | 'save-as' | 'cancel';

const question = createPromptSlot<void, ChangedFileAnswer>('cancel');

/** The dialog that asks, or none. */
export const setChangedFileOpener = question.register;

export const askAboutChangedFile = (): Promise<ChangedFileAnswer> => question.request();
