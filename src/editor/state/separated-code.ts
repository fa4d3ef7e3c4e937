import {
  type DeletedVarNameReference,
  findDeletedVarNameReferences,
  findVarNameReferences,
} from '../../model/events/deleted-references.ts';
import { collectWidgetIds, walkWidgets } from '../../model/widgets/widget-tree.ts';
import type { DesignState } from './design-state.ts';
import { editedTree } from './edited-document.ts';
import { outermostWidgets } from './selected-widgets.ts';

/**
 * C code that names widgets across the border between the selected widgets and the others. Once
 * the selection is a component, it can't reach them.
 */
export function findSeparatedCode(state: DesignState): readonly DeletedVarNameReference[] {
  const { kzProject, selectedIds } = state;
  if (!kzProject) return [];
  const widgets = editedTree(state);
  const selected = outermostWidgets(widgets, new Set(selectedIds));
  const moving = collectWidgetIds(selected);
  const staying = [...walkWidgets(widgets)].filter(({ id }) => !moving.has(id));
  const stayingNames = staying.map(({ varName }) => varName);
  return [
    ...findDeletedVarNameReferences(kzProject, selected),
    ...findVarNameReferences(selected, stayingNames),
  ];
}
