/*
 * Keeps the state of a window in which a user puts together new actions for one event, target by
 * target. One of two functions opens it, the changes return a new state or the same one where
 * there is nothing to do, and the commit merges the finished actions into those of the event. A
 * key made from what an action aims at finds duplicates, the active target and the place among the
 * stored actions. Unfinished targets may stay in the state for a while, but they are dropped when
 * others are chosen and at commit.
 */
import { isDialogActionComplete } from './action-checks.ts';
import {
  type ActionTargets,
  type ConversionContext,
  convertActionType,
  screenJumpActionFrom,
  setStyleActionFrom,
} from './action-conversion.ts';
import {
  type ActionChoice,
  type ActionFields,
  type EventAction,
  isWidgetAction,
  patchAction,
} from './event-action.ts';
import type { EventBinding } from './event-binding.ts';
import { type EventOwner, newCustomCodeAction } from './event-edits.ts';
import { splitSetStyleAction } from './split-set-style.ts';

/** New actions for one event, as the user puts them together. */
export interface ActionDialogState {
  /** The widget of the event, or the screen in the form of one. */
  readonly ownerId: string;
  readonly owner: EventOwner;
  readonly eventId: string;
  /**
   * Kept because a new target, or the removal of the last one, needs a new custom code action for
   * the same event.
   */
  readonly eventCode: string;
  /** Never empty. */
  readonly targets: readonly DialogTarget[];
  /**
   * If no target has this key, the first one counts as active.
   */
  readonly activeTargetKey: string;
  readonly disableCustomCode: boolean;
  /**
   * A conversion picks one of these only when no other widget is left.
   */
  readonly disabledWidgetIds: ReadonlySet<string>;
  readonly disabledScreenIds: ReadonlySet<string>;
  readonly allowMultiTarget: boolean;
}

export interface DialogTarget {
  /** "custom-code", or "widget:" or "screen:" with an id. */
  readonly key: string;
  readonly action: EventAction;
}

type Dialog = ActionDialogState;

/** The window for whatever the event does not do yet. */
export function addActionsDialog(
  owner: EventOwner & { readonly id: string },
  event: EventBinding,
  targets: ActionTargets,
): Dialog {
  // The active screen joins the used ones below, so a conversion prefers a jump to another screen
  // even if the event has no jump yet.
  const used = actionTargetIds(event.actions);
  const disableCustomCode = event.actions.some(({ type }) => type === 'custom-code');
  const dialog = {
    ownerId: owner.id,
    owner,
    eventId: event.id,
    eventCode: event.code,
    disableCustomCode,
    disabledWidgetIds: used.widgetIds,
    disabledScreenIds: new Set([...used.screenIds, targets.activeScreenId]),
    allowMultiTarget: true,
  };
  const code = newCustomCodeAction(owner, event.code);
  // Custom code is offered only once per event. After that the dialog starts with the first unused
  // widget, or with a jump where there are no widgets.
  const action = disableCustomCode
    ? convertActionType(code, 'widget-action', contextOf(dialog, targets))
    : code;
  return withTargets(dialog, [{ key: keyOf(action), action }]);
}

/** The window for more of what the event does to one widget. */
export function editTargetDialog(
  owner: EventOwner & { readonly id: string },
  event: EventBinding,
  widgetId: string,
  targets: ActionTargets,
): Dialog {
  const code = newCustomCodeAction(owner, event.code);
  const action = setStyleActionFrom(code, widgetId, targets);
  // Everything but this widget is disabled, as the dialog is for one target only.
  const others = targets.widgets.filter(({ id }) => id !== widgetId);
  const dialog = {
    ownerId: owner.id,
    owner,
    eventId: event.id,
    eventCode: event.code,
    disableCustomCode: true,
    disabledWidgetIds: new Set(others.map(({ id }) => id)),
    disabledScreenIds: new Set(targets.screens.map(({ id }) => id)),
    allowMultiTarget: false,
  };
  return withTargets(dialog, [{ key: keyOf(action), action }]);
}

export function activeActionTarget({ targets, activeTargetKey }: Dialog): DialogTarget {
  return targets.find(({ key }) => key === activeTargetKey) ?? (targets[0] as DialogTarget);
}

/** Custom code stands alone: it is for what the others can't do. */
export function canBeCustomCode({ disableCustomCode, targets }: Dialog): boolean {
  // Unfinished targets don't stand in the way. The one under the custom code key isn't counted
  // either, even if it has become a finished function call.
  const isTaken = targets.some(
    ({ key, action }) => key !== customCodeKey && isDialogActionComplete(action),
  );
  return !disableCustomCode && !isTaken;
}

/**
 * The key isn't worked out again here, so this is for fields other than the target ids. The
 * setters for widgets and screens handle those.
 */
export function patchDialogAction(dialog: Dialog, patch: ActionFields): Dialog {
  const active = activeActionTarget(dialog);
  const changed = { ...active, action: patchAction(active.action, patch) };
  const targets = dialog.targets.map((target) => (target === active ? changed : target));
  return { ...dialog, targets };
}

export function setActiveDialogTarget(dialog: Dialog, activeTargetKey: string): Dialog {
  return { ...dialog, activeTargetKey };
}

export function setDialogTargetWidget(
  dialog: Dialog,
  widgetId: string,
  targets: ActionTargets,
): Dialog {
  return withTarget(dialog, (action) => setStyleActionFrom(action, widgetId, targets));
}

export function setDialogTargetScreen(dialog: Dialog, screenId: string): Dialog {
  return withTarget(dialog, (action) => screenJumpActionFrom(action, screenId));
}

/** What is unfinished gives way to the new target, and so does custom code. */
function withTarget(dialog: Dialog, aim: (action: EventAction) => EventAction): Dialog {
  // It starts from new custom code and not from the active action, so the changes made for one
  // target don't move to another.
  const action = aim(newCustomCodeAction(dialog.owner, dialog.eventCode));
  const key = keyOf(action);
  // A second choice of the same target keeps the changes made for it and only makes it active.
  if (dialog.targets.some((target) => target.key === key)) {
    return setActiveDialogTarget(dialog, key);
  }
  // Custom code always counts as complete for events, so its type has to be tested as well.
  const kept = dialog.targets.filter(
    (target) => target.action.type !== 'custom-code' && isDialogActionComplete(target.action),
  );
  return withTargets(dialog, [...kept, { key, action }]);
}

export function removeDialogTarget(dialog: Dialog, key: string): Dialog {
  const left = dialog.targets.filter((target) => target.key !== key);
  const last = left.at(-1);
  // The list must not become empty, because activeActionTarget relies on a first entry.
  if (!last) {
    const action = newCustomCodeAction(dialog.owner, dialog.eventCode);
    return withTargets(dialog, [{ key: customCodeKey, action }]);
  }
  // The last target takes over only if the removed one was active.
  const activeTargetKey = dialog.activeTargetKey === key ? last.key : dialog.activeTargetKey;
  return { ...dialog, targets: left, activeTargetKey };
}

export function changeDialogActionType(
  dialog: Dialog,
  choice: ActionChoice,
  targets: ActionTargets,
): Dialog {
  const active = activeActionTarget(dialog);
  const others = dialog.targets.filter((target) => target !== active);
  const complete = others.filter(({ action }) => isDialogActionComplete(action));
  // Returning the dialog itself shows that the choice was refused: code can't stand beside
  // finished actions.
  if (choice === 'custom-code' && complete.length > 0) return dialog;

  // The targets of unfinished actions count as used here too, although those actions are dropped
  // below.
  const context = contextOf(dialog, targets, others);
  const action = convertActionType(active.action, choice, context);
  // The action has this type already, so even the unfinished others stay.
  if (action === active.action) return dialog;
  // A call or a timer stays where it was chosen: with the actions of that widget.
  const key = choice === 'custom-code' || choice === 'widget-action' ? keyOf(action) : active.key;
  // This happens when every widget is used and the conversion falls back to the first. With "a" as
  // the only widget and finished, a call turned into a widget action gets the key "widget:a" as
  // well; the finished target becomes active and the converted action is dropped.
  if (complete.some((target) => target.key === key)) {
    return { ...dialog, targets: complete, activeTargetKey: key };
  }
  // The converted action keeps the place of the active one, and the finished others keep their
  // order.
  const kept = dialog.targets.flatMap((target) =>
    target === active ? { key, action } : complete.includes(target) ? target : [],
  );
  return { ...dialog, targets: kept, activeTargetKey: key };
}

/** The actions of the event with the new ones, each beside those that have the same target. */
export function commitActionDialog(
  { targets }: Dialog,
  actions: readonly EventAction[],
): readonly EventAction[] {
  // Splitting can turn one action into several, so each target yields a list, and the lists are
  // inserted one after another. Later ones therefore also find the actions added before them.
  return targets
    .map(({ action }) => action)
    .filter(isDialogActionComplete)
    .map(splitSetStyleAction)
    .reduce(insertActionsAfterTarget, actions);
}

function insertActionsAfterTarget(
  actions: readonly EventAction[],
  added: readonly EventAction[],
): readonly EventAction[] {
  // The first action gives the key for the whole group. Without a key, or without a match, the
  // group goes to the end.
  const key = added[0] && actionTargetKey(added[0]);
  const last = key ? actions.findLastIndex((action) => actionTargetKey(action) === key) : -1;
  return last < 0 ? [...actions, ...added] : actions.toSpliced(last + 1, 0, ...added);
}

const customCodeKey = 'custom-code';

const keyOf = (action: EventAction): string => actionTargetKey(action) ?? customCodeKey;

/**
 * The type is tested first, because an action converted to custom code may still carry its earlier
 * target. The widget goes before the screen, since set-style actions also store the screen that
 * their widget is on.
 */
function actionTargetKey(action: EventAction): string | undefined {
  const { targetWidgetId, targetScreenId }: ActionFields = action;
  if (action.type === 'custom-code') return undefined;
  if (targetWidgetId) return `widget:${targetWidgetId}`;
  return targetScreenId ? `screen:${targetScreenId}` : undefined;
}

/** What the actions act on. */
function actionTargetIds(actions: readonly EventAction[]) {
  const aimed: readonly ActionFields[] = actions.filter(
    (action) => isWidgetAction(action) || action.type === 'screen-jump',
  );
  // An empty or missing id becomes an empty list, which flatMap drops. The screen of an action
  // with a widget is only where that widget is, so it doesn't count as used.
  return {
    widgetIds: new Set(aimed.flatMap(({ targetWidgetId }) => targetWidgetId || [])),
    screenIds: new Set(
      aimed.flatMap(({ targetWidgetId, targetScreenId }) =>
        targetWidgetId ? [] : targetScreenId || [],
      ),
    ),
  };
}

function contextOf(
  dialog: Omit<Dialog, 'targets' | 'activeTargetKey'>,
  targets: ActionTargets,
  others: readonly DialogTarget[] = [],
): ConversionContext {
  const { widgetIds, screenIds } = actionTargetIds(others.map(({ action }) => action));
  return {
    ...targets,
    owner: dialog.owner,
    eventCode: dialog.eventCode,
    usedWidgetIds: new Set([...dialog.disabledWidgetIds, ...widgetIds]),
    usedScreenIds: new Set([...dialog.disabledScreenIds, ...screenIds]),
  };
}

/** The last one is active. */
function withTargets(
  dialog: Omit<Dialog, 'targets' | 'activeTargetKey'>,
  targets: readonly DialogTarget[],
): Dialog {
  return { ...dialog, targets, activeTargetKey: targets.at(-1)?.key ?? '' };
}
