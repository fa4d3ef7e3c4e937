import type { WidgetTree } from '../../../model/widgets/widget-node.ts';
import { findParentId, updateWidgetIn } from '../../../model/widgets/widget-tree.ts';
import { t } from '../../i18n/texts.ts';
import { toCanvas } from '../canvas-commands.ts';
import type { DesignState } from '../design-state.ts';
import { editedTree, findEditedWidget } from '../edited-document.ts';
import { addLog } from './log.ts';
import { withOutgoing } from '../outbox.ts';
import { withWidgets } from '../undo/working-tree.ts';

// Of widgets in one list, the last one is drawn on top.

export function bringForward(state: DesignState, id: string): DesignState {
  return withLog(
    state,
    restack(state, id, (index) => index + 1),
    'logs.bringForward',
  );
}

export function sendBackward(state: DesignState, id: string): DesignState {
  return withLog(
    state,
    restack(state, id, (index) => index - 1),
    'logs.sendBackward',
  );
}

export function bringToFront(state: DesignState, id: string): DesignState {
  const restacked = restack(state, id, (_, siblings) => siblings.length - 1);
  return withLog(state, restacked, 'logs.bringToFront');
}

export function sendToBack(state: DesignState, id: string): DesignState {
  return withLog(
    state,
    restack(state, id, () => 0),
    'logs.sendToBack',
  );
}

/** Dragging in the widget tree: the widget takes the place of a sibling. */
export function reorderWidgetLayer(state: DesignState, id: string, targetId: string): DesignState {
  return restack(state, id, (_, siblings) =>
    siblings.findIndex((sibling) => sibling.id === targetId),
  );
}

/** An index that the list doesn't have changes nothing. */
function restack(
  state: DesignState,
  id: string,
  newIndex: (index: number, siblings: WidgetTree) => number,
): DesignState {
  const tree = editedTree(state);
  const parentId = findParentId(tree, id);
  const siblings = parentId ? (findEditedWidget(state, parentId)?.children ?? []) : tree;
  const from = siblings.findIndex((sibling) => sibling.id === id);
  const to = newIndex(from, siblings);
  const widget = siblings[from];
  if (!widget || !siblings[to] || to === from) return state;

  const restacked = siblings.toSpliced(from, 1).toSpliced(to, 0, widget);
  const widgets = parentId
    ? updateWidgetIn(tree, parentId, (parent) => ({ ...parent, children: restacked }))
    : restacked;
  const commands = restacked.map(
    (sibling) => ({ type: 'MOVE_FOREGROUND', widgetId: sibling.id }) as const,
  );
  return withOutgoing(withWidgets(state, widgets), ...toCanvas(...commands));
}

function withLog(
  before: DesignState,
  after: DesignState,
  key: 'logs.bringForward' | 'logs.sendBackward' | 'logs.bringToFront' | 'logs.sendToBack',
): DesignState {
  return after === before ? before : addLog(after, t(key));
}
