import type { BoundActions } from './action.ts';
import { actions } from './actions.ts';
import { syncFontFolder } from './actions/font-folder.ts';
import type { AskingActions } from './asking.ts';
import { followUps } from './follow-ups.ts';
import { initialDesignState } from './initial-state.ts';
import { readStored } from './page-storage.ts';
import { readPreferences } from './preferences.ts';
import { createOutboxSender } from './sending/outbox-sender.ts';
import { afterMs, onNextFrame } from './sending/schedules.ts';
import { bindActions, createDesignStore, type DesignStore } from './store.ts';

const typingPauseMs = 100;

/** The state of this page. */
export const designStore: DesignStore = createDesignStore({
  initial: initialDesignState(readPreferences(readStored)),
  followUps,
  send: createOutboxSender({
    onNextFrame,
    afterPause: afterMs(typingPauseMs),
    onFontFolderRead: (...read) => designStore.run(syncFontFolder, ...read),
  }),
});

/** What panels call to change it. What may ask the user first is called through `asking`. */
export const design: Omit<BoundActions<typeof actions>, keyof AskingActions> = bindActions(
  designStore,
  actions,
);
