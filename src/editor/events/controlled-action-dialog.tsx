/*
 * Shows the window in which new actions are drafted before the event gets them. The draft lives in
 * the design store, and each edit passes `design.changeActionDialog` a function that makes the
 * next dialog state from the last. The editor works on the active target alone; the chips switch
 * between targets or remove them. Confirming is left to the store, which can mark the draft as
 * refused and so bring up a message here. Closing with unfinished work leads to a question first.
 */
import { X } from 'lucide-react';
import { useState } from 'react';
import { isDialogActionComplete } from '../../model/events/action-checks.ts';
import type { ActionTargets } from '../../model/events/action-conversion.ts';
import {
  type ActionDialogState,
  activeActionTarget,
  canBeCustomCode,
  changeDialogActionType,
  type DialogTarget,
  patchDialogAction,
  removeDialogTarget,
  setActiveDialogTarget,
  setDialogTargetScreen,
  setDialogTargetWidget,
} from '../../model/events/action-dialog.ts';
import { type ActionFields, actionNeedsTarget } from '../../model/events/event-action.ts';
import { DialogFrame } from '../controls/dialog-frame.tsx';
import { FloatingWindow } from '../controls/floating-window.tsx';
import { IconButton } from '../controls/icon-button.tsx';
import { type Lookup, useTexts } from '../i18n/texts.ts';
import type { ActionDraft } from '../state/design-state.ts';
import { design, designStore } from '../state/design-store.ts';
import { hasUnfinishedAction } from '../state/unsaved-work.ts';
import { useDesign } from '../state/use-design.ts';
import { ActionEditor, actionWindowSize } from './action-editor.tsx';
import { actionTypeLabel } from './action-labels.ts';
import { useActionTargets, useOwnerById } from './use-event-owner.ts';

/** Puts new actions together. The event gets them on OK. */
export function ControlledActionDialog() {
  const draft = useDesign((state) => state.actionDraft);
  // The key remounts the window for each new draft. Without it, `isAsking` would carry over from
  // one draft to the next.
  return draft && <OpenDialog key={draft.id} {...draft} />;
}

/**
 * The callbacks work on `last` and not on the `dialog` of this render, so that two quick changes
 * build on each other. The event's stored actions go to the editor as siblings, or an empty list
 * once the event is gone.
 */
function OpenDialog({ dialog, next, isRefused }: ActionDraft) {
  const t = useTexts();
  // Covers only the question that closing this window raises. A `next` in the draft brings up the
  // same question from the store.
  const [isAsking, setIsAsking] = useState(false);
  const targets = useActionTargets();
  // That of the widget for which the dialog was opened, whatever is selected by now.
  const event = useOwnerById(dialog.ownerId)?.events?.find(({ id }) => id === dialog.eventId);
  // The editor and the message about what is missing both concern this target, even if others in
  // the draft are incomplete as well.
  const { action } = activeActionTarget(dialog);
  // Stays empty until the draft has been refused. The empty default keeps the alert away for
  // action types that have no such text.
  const missing = isRefused && t(`event.actionDialog.missing.${action.type}`, { defaultValue: '' });
  // A vanished event outweighs anything missing in the draft. It also disables the main button and
  // stops `onConfirm`, since there is nothing left to add the actions to.
  const problem = event ? missing : t('event.actionDialog.eventGone');
  // Reads the store at the moment of closing, so the answer covers the latest edits and not just
  // those of the last render.
  const closeOrAsk = () => {
    if (hasUnfinishedAction(designStore.getState())) setIsAsking(true);
    else design.closeActionDialog();
  };
  return (
    <>
      <FloatingWindow
        {...actionWindowSize}
        open
        title={t('event.actionDialog.title')}
        onOpenChange={closeOrAsk}
        footer={
          <>
            {problem && (
              <p role="alert" className="action-problem error">
                {problem}
              </p>
            )}
            <button
              type="button"
              className="btn primary"
              disabled={!event}
              onClick={design.confirmActionDialog}
            >
              {t('common.confirm')}
            </button>
          </>
        }
      >
        <div className="action-dialog" data-refused={isRefused || undefined}>
          {dialog.allowMultiTarget && <TargetChips dialog={dialog} targets={targets} />}
          <ActionEditor
            action={action}
            siblings={event?.actions ?? []}
            targets={targets}
            canBeCustomCode={canBeCustomCode(dialog)}
            canBeOther
            disabledWidgetIds={dialog.disabledWidgetIds}
            disabledScreenIds={dialog.disabledScreenIds}
            onChoose={(choice) =>
              design.changeActionDialog((last) => changeDialogActionType(last, choice, targets))
            }
            onTargetWidget={(id) =>
              design.changeActionDialog((last) => setDialogTargetWidget(last, id, targets))
            }
            onTargetScreen={(id) =>
              design.changeActionDialog((last) => setDialogTargetScreen(last, id))
            }
            onPatch={(patch) => design.changeActionDialog((last) => patchDialogAction(last, patch))}
            onConfirm={() => event && design.confirmActionDialog()}
          />
        </div>
      </FloatingWindow>
      {(isAsking || next) && (
        <DiscardEditsDialog
          onKeep={() => {
            // The question has two possible causes, and both have to be answered. Resetting this
            // flag alone would leave it on screen while `next` is set.
            setIsAsking(false);
            design.keepActionDialog();
          }}
          onDiscard={design.closeActionDialog}
        />
      )}
    </>
  );
}

interface TargetChipsProps {
  readonly dialog: ActionDialogState;
  readonly targets: ActionTargets;
}

/** What the event will act on. */
function TargetChips({ dialog, targets }: TargetChipsProps) {
  const t = useTexts();
  // A target gets its chip once its action is complete. With two finished targets and a third just
  // begun, two chips are shown and neither is pressed while the third is active.
  const complete = dialog.targets.filter(({ action }) => isDialogActionComplete(action));
  // Compared by identity below, so this has to be the very object from `dialog.targets`. A copy
  // would leave every chip unpressed.
  const active = activeActionTarget(dialog);
  return (
    <div className="target-chips">
      {complete.map((target) => {
        // Names the target in later updates, where `last` may hold other objects than this render.
        const { key } = target;
        const label = actionTargetLabel(target, targets, t);
        return (
          <span key={key} data-active={target === active || undefined}>
            <button
              type="button"
              aria-pressed={target === active}
              onClick={() => design.changeActionDialog((last) => setActiveDialogTarget(last, key))}
            >
              {label}
            </button>
            <IconButton
              label={`${t('common.delete')} ${label}`}
              onClick={() => design.changeActionDialog((last) => removeDialogTarget(last, key))}
            >
              <X size={12} />
            </IconButton>
          </span>
        );
      })}
    </div>
  );
}

function actionTargetLabel(
  { action }: DialogTarget,
  { widgets, screens }: ActionTargets,
  t: Lookup,
): string {
  // The wider type has the target fields of all action types, so they can be read before the type
  // is checked.
  const { targetWidgetId, targetWidgetVarName, targetScreenId }: ActionFields = action;
  if (!actionNeedsTarget(action.type)) return actionTypeLabel(action, t);
  if (action.type === 'screen-jump') {
    // A screen that is no longer among the targets leaves just the label of the action type.
    return screens.find(({ id }) => id === targetScreenId)?.name ?? actionTypeLabel(action, t);
  }
  const widget = widgets.find(({ id }) => id === targetWidgetId);
  // The widget's present name comes first, so a renamed widget shows its new name. If the widget
  // is gone, the name stored in the action is used: one stored as `btn_1` still reads `btn_1`. The
  // action type is the last resort.
  return widget?.varName ?? targetWidgetVarName ?? actionTypeLabel(action, t);
}

interface DiscardEditsDialogProps {
  readonly onKeep: () => void;
  readonly onDiscard: () => void;
}

/**
 * Cancelling the question counts as keeping the edits, and the keep button has the focus at first.
 * Discarding therefore takes a deliberate press of the other button.
 */
function DiscardEditsDialog({ onKeep, onDiscard }: DiscardEditsDialogProps) {
  const t = useTexts();
  return (
    <DialogFrame
      heading={t('event.actionDialog.discardTitle')}
      subtext={t('event.actionDialog.discardDescription')}
      onCancel={onKeep}
      footer={
        <>
          <button type="button" className="btn" autoFocus onClick={onKeep}>
            {t('event.actionDialog.keepEditing')}
          </button>
          <button type="button" className="btn primary danger" onClick={onDiscard}>
            {t('event.actionDialog.discardConfirm')}
          </button>
        </>
      }
    />
  );
}
