import { type Change, changeFields, each, patchFields } from '../../base/change-fields.ts';
import { filterSame } from '../../base/lists.ts';
import { type EventAction, targetWidgetIdOf } from '../../model/events/event-action.ts';
import type { EventBinding } from '../../model/events/event-binding.ts';
import { boundKeyboardId } from '../../model/events/keyboard-binding.ts';
import { dropActions, mapWidgetEvents } from '../../model/events/widget-events.ts';
import type { WidgetNode, WidgetTree } from '../../model/widgets/widget-node.ts';
import { mapWidgetTree } from '../../model/widgets/widget-tree.ts';
import { renewKeyboardBindings, withTargetIds } from './keyboard-targets.ts';

/** Takes out what aims at widgets that are gone. */
export function dropBindingsTo(tree: WidgetTree, goneIds: ReadonlySet<string>): WidgetTree {
  return renewKeyboardBindings(
    mapWidgetEvents(
      tree,
      dropEventsTo((id) => goneIds.has(id)),
    ),
  );
}

/** The events of keyboards that are gone and the actions aimed at widgets that are. */
export function dropEventsTo(
  isGone: (widgetId: string) => boolean,
): Change<readonly EventBinding[]> {
  // An action without a target is only unfinished.
  const aimsAtGone = (id: string | undefined) => (id ? isGone(id) : false);
  return (events) =>
    dropActions(
      filterSame(events, (event) => !aimsAtGone(boundKeyboardId(event))),
      (action) => aimsAtGone(targetWidgetIdOf(action)),
    );
}

/** Changes widgets whose names may change by it; whatever names them follows. */
export function changeNames(tree: WidgetTree, change: Change<WidgetNode>): WidgetTree {
  const newNames = new Map<string, string>();
  const changed = mapWidgetTree(withTargetIds(tree), (widget) => {
    const renamed = change(widget);
    if (renamed.varName !== widget.varName) newNames.set(widget.id, renamed.varName);
    return renamed;
  });
  return followNames(changed, newNames);
}

/** Writes these names anew where they stand beside the ids of their widgets. */
export function followNames(tree: WidgetTree, namesById: ReadonlyMap<string, string>): WidgetTree {
  const actions = each<EventAction>((action) => {
    const targetWidgetVarName = namesById.get(targetWidgetIdOf(action) ?? '');
    return targetWidgetVarName === undefined
      ? action
      : patchFields(action, { targetWidgetVarName });
  });
  const events = each<EventBinding>((event) => changeFields(event, { actions }));
  return renewKeyboardBindings(mapWidgetEvents(tree, events));
}
