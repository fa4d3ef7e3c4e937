import type { Screen } from '../../model/project/screen.ts';
import type { DesignState } from './design-state.ts';
import { nothingSelected } from './selected-widgets.ts';
import { noHistory } from './undo-history.ts';

/** Begins the editing of another screen or component. The history belongs to the one before. */
export function withLoadedDocument(
  state: DesignState,
  { id, widgets }: Pick<Screen, 'id' | 'widgets'>,
): DesignState {
  return {
    ...state,
    ...nothingSelected,
    ...noHistory,
    activeScreenId: id,
    widgets,
    screenSwitchToken: state.screenSwitchToken + 1,
  };
}
