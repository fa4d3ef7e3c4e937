import { newId } from '../../../base/ids.ts';
import { mapSame } from '../../../base/lists.ts';
import { type ActionDialogState, commitActionDialog } from '../../../model/events/action-dialog.ts';
import type { DesignState } from '../design-state.ts';
import { withFields } from '../state-fields.ts';
import { editEvents } from './events.ts';

export function openActionDialog(state: DesignState, dialog: ActionDialogState): DesignState {
  return { ...state, actionDraft: { dialog, openedWith: dialog.targets, id: newId() } };
}

export function changeActionDialog(
  state: DesignState,
  change: (dialog: ActionDialogState) => ActionDialogState,
): DesignState {
  const { actionDraft } = state;
  if (!actionDraft) return state;
  return { ...state, actionDraft: { ...actionDraft, dialog: change(actionDraft.dialog) } };
}

export function closeActionDialog(state: DesignState): DesignState {
  return withFields(state, { actionDraft: null });
}

/** Gives the event its new actions. The dialog stays while that event is out of reach. */
export function confirmActionDialog(state: DesignState): DesignState {
  const { dialog } = state.actionDraft ?? {};
  if (!dialog) return state;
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
