import type { WidgetTree } from '../../../model/widgets/widget-node.ts';
import type { DesignState } from '../design-state.ts';
import { editedTree, withEditedTree } from '../edited-document.ts';
import { pushHistory, pushPlain } from './undo-history.ts';

/** Puts new widgets into the edited document, with an undo step. The same tree: nothing happened. */
export function withWidgets(state: DesignState, widgets: WidgetTree): DesignState {
  if (widgets === editedTree(state)) return state;
  const pushed = pushPlain(state, { widgets: editedTree(state) });
  return { ...withEditedTree(pushed, widgets), isProjectDirty: true };
}

export interface EditOptions {
  /** Edits in quick succession under one key are undone together. */
  readonly mergeKey?: string;
}

/** Edits the widgets in bursts: edits under one merge key make one undo step. */
export function withEditedWidgets(
  state: DesignState,
  widgets: WidgetTree,
  mergeKey?: string,
): DesignState {
  if (widgets === editedTree(state)) return state;
  const pushed = pushHistory(state, { widgets: editedTree(state) }, mergeKey);
  return { ...withEditedTree(pushed, widgets), isProjectDirty: true };
}
