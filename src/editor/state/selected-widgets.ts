import { patchFields } from '../../base/change-fields.ts';
import type { WidgetNode, WidgetTree } from '../../model/widgets/widget-node.ts';
import type { DesignState, SelectionState } from './design-state.ts';

/** Timers have a selection of their own. */
type DesignSelection = Omit<SelectionState, 'selectedTimer'>;

export const nothingSelected: DesignSelection = {
  selectedId: null,
  selectedIds: [],
  selectedScreenId: null,
  selectedSlot: null,
  selectedInstanceChild: null,
};

/** Selects these widgets in place of all that was selected. */
export function withSelectedWidgets(state: DesignState, ids: readonly string[]): DesignState {
  const isSame =
    ids.length === state.selectedIds.length &&
    ids.every((id, index) => id === state.selectedIds[index]);
  return patchFields(state, {
    ...nothingSelected,
    selectedId: ids.at(-1) ?? null,
    selectedIds: isSame ? state.selectedIds : ids,
  });
}

/** Selects what was selected in another state. */
export function withSelectionOf(
  state: DesignState,
  {
    selectedId,
    selectedIds,
    selectedScreenId,
    selectedSlot,
    selectedInstanceChild,
  }: DesignSelection,
): DesignState {
  const selection = { selectedId, selectedIds, selectedScreenId, selectedSlot };
  return patchFields(state, { ...selection, selectedInstanceChild });
}

/** The listed widgets that stand in no other listed one, in tree order. */
export function outermostWidgets(tree: WidgetTree, ids: ReadonlySet<string>): WidgetNode[] {
  return tree.flatMap((widget) =>
    ids.has(widget.id) ? [widget] : outermostWidgets(widget.children, ids),
  );
}
