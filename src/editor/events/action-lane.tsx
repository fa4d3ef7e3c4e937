/*
 * Draws the actions of one event as a lane, in the groups that `groupActionsByTarget` finds in the
 * stored list. Each lane item becomes an `ActionRow`, with a group heading above it and a button
 * for adding to the group's widget below it where these apply. The lane keeps no state of its own:
 * moves and deletions go through `editActions` to the store, and the add buttons open a dialog
 * there. While the event binds a keyboard, the lane offers no way to add actions or to move and
 * delete whole groups.
 */
import { Plus, Trash2 } from 'lucide-react';
import type { ActionTargets } from '../../model/events/action-conversion.ts';
import { addActionsDialog, editTargetDialog } from '../../model/events/action-dialog.ts';
import {
  groupActionsByTarget,
  type LaneItem,
  moveActionBlock,
  removeActionGroup,
} from '../../model/events/action-lanes.ts';
import { type EventAction, targetWidgetIdOf } from '../../model/events/event-action.ts';
import type { EventBinding } from '../../model/events/event-binding.ts';
import { swapped } from '../../model/events/event-edits.ts';
import { boundKeyboardId } from '../../model/events/keyboard-binding.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { IconButton } from '../controls/icon-button.tsx';
import { MoveButtons } from '../controls/move-buttons.tsx';
import { useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';
import { ActionRow } from './action-row.tsx';
import { editActions } from './edit-actions.ts';

export interface ActionLaneProps {
  readonly owner: WidgetNode;
  readonly event: EventBinding;
  /**
   * The grouping and the edits of whole groups get the same targets, so that a label means the
   * same group in both.
   */
  readonly targets: ActionTargets;
}

/** What is done when the event happens, from top to bottom. */
export function ActionLane({ owner, event, targets }: ActionLaneProps) {
  const t = useTexts();
  const { actions } = event;
  // The actions that bind a keyboard are made anew with it. Others may have been added to them.
  const isGenerated = boundKeyboardId(event) !== undefined;
  // `change` gets the action list at the time of the edit, which need not be the `actions` of this
  // render. The callbacks below therefore find their action or group again by id or label.
  const edit = (change: (all: readonly EventAction[]) => readonly EventAction[]) =>
    editActions(owner.id, event.id, change);
  // A label alone marks an item as grouped; the heading also needs `groupSize`. In a keyboard
  // event only the actions whose id begins with the event's id are locked, so those added later
  // keep their controls.
  const item = ({ action, label, groupSize, isLastOfGroup }: LaneItem, index: number) => {
    const widgetId = targetWidgetIdOf(action);
    const move = (step: -1 | 1) =>
      edit((all) => {
        // With the action at place 2 and a step of -1, places 2 and 1 are swapped. A single action
        // moves by one place in the whole list, while the heading's buttons move its group as a
        // block.
        const from = all.findIndex(({ id }) => id === action.id);
        return swapped(all, from, from + step);
      });
    return (
      <div key={action.id} className="lane-item" data-grouped={label ? true : undefined}>
        {label && groupSize !== undefined && (
          <div className="lane-group">
            <i />
            <span className="cut" title={label}>
              {label}
            </span>
            <span className="badge">{groupSize}</span>
            {!isGenerated && (
              <>
                <MoveButtons
                  canMoveUp={index > 0}
                  canMoveDown={!isLastInLane(label)}
                  onMoveUp={() => edit((all) => moveActionBlock(all, label, -1, targets))}
                  onMoveDown={() => edit((all) => moveActionBlock(all, label, 1, targets))}
                />
                <IconButton
                  label={t('common.delete')}
                  className="small"
                  onClick={() => edit((all) => removeActionGroup(all, label, targets))}
                >
                  <Trash2 size={14} />
                </IconButton>
              </>
            )}
          </div>
        )}
        <ActionRow
          owner={owner}
          event={event}
          action={action}
          isLocked={isGenerated && action.id.startsWith(event.id)}
          canMoveUp={index > 0}
          canMoveDown={index < actions.length - 1}
          onMove={move}
        />
        {isLastOfGroup && widgetId && !isGenerated && (
          <button
            type="button"
            className="btn ghost small"
            title={t('event.actionDialog.addActionToTarget')}
            onClick={() =>
              design.openActionDialog(editTargetDialog(owner, event, widgetId, targets))
            }
          >
            <Plus size={14} />
            {t('event.actionDialog.addAction')}
          </button>
        )}
      </div>
    );
  };
  const items = groupActionsByTarget(actions, targets);
  // `item` uses this constant although it stands further up. That works because `item` first runs
  // in the `items.map` below, when both constants are set.
  const isLastInLane = (label: string) => items.at(-1)?.label === label;
  return (
    <div className="lane">
      {items.map(item)}
      {!isGenerated && (
        <div className="lane-item end">
          <button
            type="button"
            className="btn"
            onClick={() => design.openActionDialog(addActionsDialog(owner, event, targets))}
          >
            <Plus size={14} />
            {t('event.actionDialog.addAction')}
          </button>
        </div>
      )}
    </div>
  );
}
