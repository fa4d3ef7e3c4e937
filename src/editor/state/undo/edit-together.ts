import type { DesignState } from '../design-state.ts';
import { editedTree } from '../edited-document.ts';
import { withWidgets } from './working-tree.ts';

/** Edits several widgets, one after the other, as one undo step. */
export function editTogether(
  state: DesignState,
  ids: readonly string[],
  edit: (state: DesignState, id: string) => DesignState,
): DesignState {
  const edited = ids.reduce(edit, state);
  if (edited === state) return state;
  return { ...edited, past: withWidgets(state, editedTree(edited)).past };
}
