import { changeFields, patchFields } from '../../../base/change-fields.ts';
import { newId } from '../../../base/ids.ts';
import { mapSame } from '../../../base/lists.ts';
import { isDialogActionComplete } from '../../../model/events/action-checks.ts';
import {
  type ActionDialogState,
  activeActionTarget,
  commitActionDialog,
} from '../../../model/events/action-dialog.ts';
import type { DesignState } from '../design-state.ts';
import { hasUnfinishedAction } from '../unsaved-work.ts';
import { editEvents } from './events.ts';

/**
 * Opens the window of an action. One that is unfinished stays open until the user has decided about
 * it.
 */
export function openActionDialog(state: DesignState, dialog: ActionDialogState): DesignState {
  return state.actionDraft && hasUnfinishedAction(state)
    ? { ...state, actionDraft: { ...state.actionDraft, next: dialog } }
    : withActionDialog(state, dialog);
}

function withActionDialog(state: DesignState, dialog: ActionDialogState): DesignState {
  return { ...state, actionDraft: { dialog, openedWith: dialog.targets, id: newId() } };
}

export function keepActionDialog(state: DesignState): DesignState {
  return changeFields(state, {
    actionDraft: (draft) => patchFields(draft, { next: undefined }),
  });
}

export function changeActionDialog(
  state: DesignState,
  change: (dialog: ActionDialogState) => ActionDialogState,
): DesignState {
  const { actionDraft } = state;
  if (!actionDraft) return state;
  const dialog = change(actionDraft.dialog);
  return { ...state, actionDraft: { ...actionDraft, dialog, isRefused: false } };
}

/** Makes room for the one that was to take its place, if there is one. */
export function closeActionDialog(state: DesignState): DesignState {
  const { next } = state.actionDraft ?? {};
  return next ? withActionDialog(state, next) : patchFields(state, { actionDraft: null });
}

/**
 * Gives the event its new actions. The dialog stays while that event is out of reach, or while
 * something is missing of what the user has begun.
 */
export function confirmActionDialog(state: DesignState): DesignState {
  const { actionDraft } = state;
  if (!actionDraft) return state;
  const { dialog, openedWith } = actionDraft;
  const isComplete = isDialogActionComplete(activeActionTarget(dialog).action);
  if (!isComplete && dialog.targets !== openedWith) {
    return { ...state, actionDraft: { ...actionDraft, isRefused: true } };
  }
  if (commitActionDialog(dialog, []).length === 0) return closeActionDialog(state);
  const edited = editEvents(state, dialog.ownerId, (events) =>
    mapSame(events, (event) =>
      event.id === dialog.eventId
        ? { ...event, actions: commitActionDialog(dialog, event.actions) }
        : event,
    ),
  );
  return edited === state ? state : closeActionDialog(edited);
}
