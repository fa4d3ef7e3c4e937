import { filterSame } from '../../model/events/filter-same.ts';
import { collectWidgetIds, filterWidgetsDeep } from '../../model/widgets/widget-tree.ts';
import { t } from '../i18n/texts.ts';
import { toCanvas } from './canvas-commands.ts';
import type { DesignState } from './design-state.ts';
import { addLog } from './log.ts';
import { withOutgoing } from './outbox.ts';
import { withNewUsage } from './project-edits.ts';
import { outermostWidgets, withSelectedWidgets } from './selected-widgets.ts';
import { dropBindingsTo } from './widget-references.ts';
import { withWidgets } from './working-tree.ts';

export function removeWidget(state: DesignState, id: string): DesignState {
  const removed = withoutWidgets(state, [id]);
  return removed === state ? state : addLog(removed, t('logs.deleteWidget', { id }));
}

export function removeWidgets(state: DesignState, ids: readonly string[]): DesignState {
  const removed = withoutWidgets(state, ids);
  return removed === state
    ? state
    : addLog(removed, t('logs.deleteWidgets', { count: ids.length }));
}

/** With all below them, and with what aims at any of them. */
function withoutWidgets(state: DesignState, ids: readonly string[]): DesignState {
  const removedIds = collectWidgetIds(outermostWidgets(state.widgets, new Set(ids)));
  if (removedIds.size === 0) return state;
  const remaining = filterWidgetsDeep(state.widgets, ({ id }) => !removedIds.has(id));
  const removed = withWidgets(state, dropBindingsTo(remaining, removedIds));
  const deletions = ids.map((widgetId) => ({ type: 'DELETE_WIDGET', widgetId }) as const);
  return withOutgoing(
    withNewUsage(withoutSelected(removed, removedIds)),
    ...toCanvas(...deletions),
  );
}

function withoutSelected(state: DesignState, removedIds: ReadonlySet<string>): DesignState {
  const selectedIds = filterSame(state.selectedIds, (id) => !removedIds.has(id));
  return selectedIds === state.selectedIds ? state : withSelectedWidgets(state, selectedIds);
}
