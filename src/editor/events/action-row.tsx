/*
 * Shows one action as a row with its type, a summary that opens it for editing, and a warning when
 * `findActionProblem` reports something. The row knows nothing of its place: the lane tells it
 * which moves are possible and carries them out through `onMove`, while deletion goes directly to
 * `editActions`. A locked row has no move or delete buttons, and its summary can't be clicked. The
 * delete button is disabled while the event has a single action.
 */
import { Trash2, TriangleAlert } from 'lucide-react';
import { type ActionProblem, findActionProblem } from '../../model/events/action-problems.ts';
import type { EventAction } from '../../model/events/event-action.ts';
import type { EventBinding } from '../../model/events/event-binding.ts';
import { parseScreenOwnerId } from '../../model/events/event-owner.ts';
import { findStylePropDef } from '../../model/styles/style-groups.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { IconButton } from '../controls/icon-button.tsx';
import { MoveButtons } from '../controls/move-buttons.tsx';
import { useTexts } from '../i18n/texts.ts';
import { useDesign } from '../state/use-design.ts';
import { actionSummary, actionTypeLabel } from './action-labels.ts';
import { editActions } from './edit-actions.ts';
import { openStoredAction } from './stored-action-place.ts';

export interface ActionRowProps {
  readonly owner: WidgetNode;
  readonly event: EventBinding;
  readonly action: EventAction;
  /** The action can be looked at in the lane, and that is all. */
  readonly isLocked: boolean;
  readonly canMoveUp: boolean;
  readonly canMoveDown: boolean;
  /**
   * Gets -1 for up and 1 for down.
   */
  readonly onMove: (step: -1 | 1) => void;
}

/** One stored action in the lane of its event. */
export function ActionRow({
  owner,
  event,
  action,
  isLocked,
  canMoveUp,
  canMoveDown,
  onMove,
}: ActionRowProps) {
  const t = useTexts();
  const summary = actionSummary(action, t);
  // The result is also the last part of a text key, so each kind of problem needs its text under
  // `event.problem`.
  const problem = useActionProblem(action, owner, event);
  return (
    <div className="action-row">
      {!isLocked && (
        <MoveButtons
          canMoveUp={canMoveUp}
          canMoveDown={canMoveDown}
          onMoveUp={() => onMove(-1)}
          onMoveDown={() => onMove(1)}
        />
      )}
      <span className="action-badge" data-type={action.type}>
        {actionTypeLabel(action, t)}
      </span>
      <button
        type="button"
        className="action-summary"
        title={summary}
        disabled={isLocked}
        onClick={() =>
          openStoredAction({ ownerId: owner.id, eventId: event.id, actionId: action.id })
        }
      >
        <ActionColorChip action={action} />
        <span className="cut">{summary}</span>
      </button>
      {problem && (
        <TriangleAlert size={14} className="warn" aria-label={t(`event.problem.${problem}`)}>
          <title>{t(`event.problem.${problem}`)}</title>
        </TriangleAlert>
      )}
      {!isLocked && (
        <IconButton
          label={t('common.delete')}
          className="small"
          disabled={event.actions.length < 2}
          onClick={() =>
            editActions(owner.id, event.id, (all) => all.filter(({ id }) => id !== action.id))
          }
        >
          <Trash2 size={14} />
        </IconButton>
      )}
    </div>
  );
}

/** Why it does nothing. */
function useActionProblem(
  action: EventAction,
  owner: WidgetNode,
  event: EventBinding,
): ActionProblem | undefined {
  // The owner may stand for a screen, which its id tells. The check then gets no widget.
  const widget = parseScreenOwnerId(owner.id) === undefined ? owner : undefined;
  // Without an open project there is nothing to check against, and no warning is shown.
  return useDesign(({ kzProject, activeScreenId: documentId }) =>
    kzProject ? findActionProblem(kzProject, action, { documentId, widget, event }) : undefined,
  );
}

/** The colour that the action sets. */
function ActionColorChip({ action }: { readonly action: EventAction }) {
  // Other action types, and an action without style changes, end up with the empty list, which
  // leaves `change` undefined. Of several changes only the first counts: if it sets a width and
  // the second a colour, no chip appears.
  const [change] = (action.type === 'set-style' && action.styleChanges) || [];
  if (!change || findStylePropDef(change.property)?.valueType !== 'COLOR') return null;
  // The CSS background needs a string, so a colour stored in another form is shown as black.
  const color = typeof change.value === 'string' ? change.value : '#000000';
  return <i className="action-color" style={{ background: color }} />;
}
