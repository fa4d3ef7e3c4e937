import {
  findDeletedVarNameReferences,
  findVarNameReferences,
  type LostNameReference,
  timerEventCode,
  withoutRepeats,
} from '../../model/events/deleted-references.ts';
import { targetWidgetIdOf } from '../../model/events/event-action.ts';
import { listHandlers } from '../../model/events/handlers.ts';
import { boundKeyboardId } from '../../model/events/keyboard-binding.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { collectWidgetIds, walkWidgets } from '../../model/widgets/widget-tree.ts';
import type { DesignState } from './design-state.ts';
import { editedTree } from './edited-document.ts';
import { outermostWidgets } from './selected-widgets.ts';

/**
 * Actions and C code that reach across the border between the selected widgets and the rest of the
 * design, and no longer can once the selection is a component.
 */
export function findSeparatedReferences(state: DesignState): readonly LostNameReference[] {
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

/** A component still reaches the widgets of screens, but not their timers, and keeps no keyboard. */
function findSeparatedActions(
  project: ProjectDocument,
  widgets: readonly WidgetNode[],
  moving: ReadonlySet<string>,
): readonly LostNameReference[] {
  const screenTimers = project.screens.flatMap(({ timers = [] }) => timers);
  const namesById = new Map([...widgets, ...screenTimers].map(({ id, varName }) => [id, varName]));
  return listHandlers(project).flatMap(({ documentName, widget, event, timer, actions }) => {
    const ownerLabel = widget?.varName ?? timer?.varName ?? documentName;
    const eventCode = event?.code ?? timerEventCode;
    const isMoving = moving.has(widget?.id ?? '');
    const losesKeyboard = isMoving && event !== undefined && boundKeyboardId(event) !== undefined;
    return actions.flatMap((action) => {
      const widgetId = targetWidgetIdOf(action) ?? '';
      const isWidgetLost = isMoving ? losesKeyboard : moving.has(widgetId);
      const timerId =
        isMoving && action.type === 'timer-control' ? action.targetTimerId : undefined;
      const deletedVarName = namesById.get(isWidgetLost ? widgetId : (timerId ?? ''));
      return deletedVarName ? { deletedVarName, ownerLabel, eventCode } : [];
    });
  });
}
