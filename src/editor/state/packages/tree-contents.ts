import type { EventAction } from '../../../model/events/event-action.ts';
import type { WidgetTree } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';

export function collectWidgetTypes(tree: WidgetTree): readonly string[] {
  return sortedSet([...walkWidgets(tree)].map(({ type }) => type));
}

/** The C code of the user that events run: functions by their name, and code of their own. */
export function collectCustomFunctionUse(tree: WidgetTree): {
  readonly customFunctions: readonly string[];
  readonly customCodeActions: number;
} {
  const actions = listActions(tree);
  const called = actions.flatMap((action) =>
    action.type === 'call-function' ? (action.functionName ?? []) : [],
  );
  return {
    customFunctions: sortedSet(called).filter((name) => name),
    customCodeActions: actions.filter(({ type }) => type === 'custom-code').length,
  };
}

export function listActions(tree: WidgetTree): readonly EventAction[] {
  return [...walkWidgets(tree)].flatMap(({ events = [] }) =>
    events.flatMap(({ actions }) => actions),
  );
}

/** By character code, without repetitions. */
export const sortedSet = (texts: Iterable<string>): readonly string[] => [...new Set(texts)].sort();
