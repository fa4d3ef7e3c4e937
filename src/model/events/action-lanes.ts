import type { ActionTargets } from './action-conversion.ts';
import { type ActionFields, type EventAction, isWidgetAction } from './event-action.ts';

/** One action in the lane of its event. Those with the same target stand under one header. */
export interface LaneItem {
  readonly action: EventAction;
  /** The name of the target. */
  readonly label?: string;
  /** On the first of a group: how many it has. */
  readonly groupSize?: number;
  readonly isLastOfGroup: boolean;
}

type Targets = Pick<ActionTargets, 'widgets' | 'screens'>;

/** Actions stay in their order, also where others stand between those of a group. */
export function groupActionsByTarget(
  actions: readonly EventAction[],
  targets: Targets,
): readonly LaneItem[] {
  const labels = actions.map((action) => actionGroupLabel(action, targets));
  return actions.map((action, index) => {
    const label = labels[index];
    if (!label) return { action, isLastOfGroup: false };
    const isFirst = labels.indexOf(label) === index;
    const groupSize = isFirst ? labels.filter((other) => other === label).length : undefined;
    return { action, label, groupSize, isLastOfGroup: labels.lastIndexOf(label) === index };
  });
}

/** Moves the group past the whole group or the single action beside it. */
export function moveActionBlock(
  actions: readonly EventAction[],
  label: string,
  step: -1 | 1,
  targets: Targets,
): readonly EventAction[] {
  const labels = actions.map((action) => actionGroupLabel(action, targets));
  const start = labels.indexOf(label);
  const end = labels.lastIndexOf(label);
  const neighbour = step < 0 ? start - 1 : end + 1;
  if (start < 0 || neighbour < 0 || neighbour >= actions.length) return actions;

  const beside = labels[neighbour];
  let edge = neighbour;
  while (beside && labels[edge + step] === beside) edge += step;
  const block = actions.slice(start, end + 1);
  return step < 0
    ? [
        ...actions.slice(0, edge),
        ...block,
        ...actions.slice(edge, start),
        ...actions.slice(end + 1),
      ]
    : [
        ...actions.slice(0, start),
        ...actions.slice(end + 1, edge + 1),
        ...block,
        ...actions.slice(edge + 1),
      ];
}

export function removeActionGroup(
  actions: readonly EventAction[],
  label: string,
  targets: Targets,
): readonly EventAction[] {
  return actions.filter((action) => actionGroupLabel(action, targets) !== label);
}

function actionGroupLabel(action: EventAction, { widgets, screens }: Targets): string | undefined {
  const { targetWidgetId, targetWidgetVarName, targetScreenId }: ActionFields = action;
  if (action.type === 'custom-code') return undefined;
  if (action.type === 'screen-jump') {
    return screens.find(({ id }) => id === targetScreenId)?.name.trim() || undefined;
  }
  // A call that was chosen among the actions of a widget stays there until the widget is gone.
  const widget = targetWidgetId ? widgets.find(({ id }) => id === targetWidgetId) : undefined;
  const storedName = isWidgetAction(action) ? targetWidgetVarName : undefined;
  return (widget?.varName ?? storedName)?.trim() || undefined;
}
