import {
  type DeletedVarNameReference,
  findDeletedVarNameReferences,
  findVarNameReferences,
  timerEventCode,
  withoutRepeats,
} from '../../model/events/deleted-references.ts';
import { targetWidgetIdOf } from '../../model/events/event-action.ts';
import { listHandlers } from '../../model/events/handlers.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { collectWidgetIds, walkWidgets } from '../../model/widgets/widget-tree.ts';
import type { DesignState } from './design-state.ts';
import { editedTree } from './edited-document.ts';
import { outermostWidgets } from './selected-widgets.ts';

/**
 * Actions and C code that reach widgets across the border between the selected widgets and the
 * others. Once the selection is a component, they no longer can.
 */
export function findSeparatedReferences(state: DesignState): readonly DeletedVarNameReference[] {
  const { kzProject, selectedIds } = state;
  if (!kzProject) return [];
  const widgets = editedTree(state);
  const selected = outermostWidgets(widgets, new Set(selectedIds));
  const moving = collectWidgetIds(selected);
  const all = [...walkWidgets(widgets)];
  const stayingNames = all.filter(({ id }) => !moving.has(id)).map(({ varName }) => varName);
  return withoutRepeats([
    ...findSeparatedActions(kzProject, all, moving),
    ...findDeletedVarNameReferences(kzProject, selected),
    ...findVarNameReferences(selected, stayingNames),
  ]);
}

function findSeparatedActions(
  project: ProjectDocument,
  widgets: readonly WidgetNode[],
  moving: ReadonlySet<string>,
): readonly DeletedVarNameReference[] {
  const namesById = new Map(widgets.map(({ id, varName }) => [id, varName]));
  return listHandlers(project).flatMap(({ documentName, widget, event, timer, actions }) => {
    const ownerLabel = widget?.varName ?? timer?.varName ?? documentName;
    const eventCode = event?.code ?? timerEventCode;
    const targetIds = actions.map((action) => targetWidgetIdOf(action) ?? '');
    return targetIds.flatMap((id) => {
      const deletedVarName = namesById.get(id);
      const isSeparated = moving.has(id) !== moving.has(widget?.id ?? '');
      return deletedVarName && isSeparated ? { deletedVarName, ownerLabel, eventCode } : [];
    });
  });
}
