import {
  convertActionType,
  screenJumpActionFrom,
  setStyleActionFrom,
} from '../../model/events/action-conversion.ts';
import {
  type ActionFields,
  type EventAction,
  patchAction,
} from '../../model/events/event-action.ts';
import { splitSetStyleAction } from '../../model/events/split-set-style.ts';
import { FloatingWindow } from '../controls/floating-window.tsx';
import { useTexts } from '../i18n/texts.ts';
import { ActionEditor, actionWindowSize } from './action-editor.tsx';
import { editActions } from './edit-actions.ts';
import {
  closeStoredAction,
  type StoredActionPlace,
  useStoredAction,
} from './stored-action-place.ts';
import { useActionTargets, useOwnerById } from './use-event-owner.ts';

/** Edits an action in its place: everything is stored at once. */
export function StoredActionDialog() {
  const place = useStoredAction();
  return place && <OpenAction key={place.actionId} place={place} />;
}

function OpenAction({ place }: { readonly place: StoredActionPlace }) {
  const { ownerId, eventId, actionId } = place;
  const t = useTexts();
  const targets = useActionTargets();
  const owner = useOwnerById(ownerId);
  const event = owner?.events?.find(({ id }) => id === eventId);
  const action = event?.actions.find(({ id }) => id === actionId);
  if (!owner || !event || !action) return null;

  const change = (
    edit: (stored: EventAction) => EventAction | readonly EventAction[],
    mergeKey?: string,
  ) =>
    editActions(
      ownerId,
      eventId,
      (all) => all.flatMap((stored) => (stored.id === actionId ? edit(stored) : stored)),
      mergeKey,
    );
  const split = () => {
    change(splitSetStyleAction);
    closeStoredAction();
  };
  const { targetWidgetId, targetScreenId }: ActionFields = action;
  const isCustomCode = action.type === 'custom-code';
  const ownTarget = targetWidgetId || targetScreenId;
  const others = (list: readonly { readonly id: string }[]) =>
    new Set(isCustomCode ? [] : list.map(({ id }) => id).filter((id) => id !== ownTarget));
  return (
    <FloatingWindow
      {...actionWindowSize}
      open
      title={t('event.actionDialog.title')}
      // Only a set-style action makes its changes without being split.
      onOpenChange={action.type === 'set-style' ? closeStoredAction : split}
      footer={
        <button type="button" className="btn primary" onClick={split}>
          {t('common.confirm')}
        </button>
      }
    >
      <ActionEditor
        action={action}
        siblings={event.actions}
        targets={targets}
        canBeCustomCode={isCustomCode}
        canBeOther={!isCustomCode}
        disabledWidgetIds={others(targets.widgets)}
        disabledScreenIds={others(targets.screens)}
        onChoose={(choice) =>
          change((stored) =>
            convertActionType(stored, choice, { ...targets, owner, eventCode: event.code }),
          )
        }
        onTargetWidget={(id) => change((stored) => setStyleActionFrom(stored, id, targets))}
        onTargetScreen={(id) => change((stored) => screenJumpActionFrom(stored, id))}
        onPatch={(patch) => change((stored) => patchAction(stored, patch), `action:${actionId}`)}
        onConfirm={split}
      />
    </FloatingWindow>
  );
}
