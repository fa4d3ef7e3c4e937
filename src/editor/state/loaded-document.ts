import type { DesignState } from './design-state.ts';
import { nothingSelected } from './selected-widgets.ts';
import { noHistory } from './undo/undo-history.ts';

/** Begins the editing of another screen or component. The history belongs to the one before. */
export function withLoadedDocument(state: DesignState, documentId: string): DesignState {
  return {
    ...state,
    ...nothingSelected,
    ...noHistory,
    activeScreenId: documentId,
    screenSwitchToken: state.screenSwitchToken + 1,
  };
}
