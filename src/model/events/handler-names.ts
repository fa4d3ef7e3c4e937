import { patchFields } from '../../base/change-fields.ts';
import { newId } from '../../base/ids.ts';
import { mapSame } from '../../base/lists.ts';
import type { WidgetNode, WidgetTree } from '../widgets/widget-node.ts';
import { walkWidgets } from '../widgets/widget-tree.ts';
import { type EventAction, patchAction, targetWidgetIdOf } from './event-action.ts';
import type { EventBinding } from './event-binding.ts';
import { followCopiedKeyboard } from './keyboard-binding.ts';

/** A new id for each widget of the trees, by its present one. */
export function mapFreshWidgetIds(widgets: WidgetTree): Map<string, string> {
  return new Map([...walkWidgets(widgets)].map((widget) => [widget.id, newId()]));
}

/**
 * Makes the events of a copied widget its own: they aim at the copies of the widgets in `idMap`,
 * and their handlers are named after the copy.
 */
export function assignEventHandlerNames(
  widget: WidgetNode,
  idMap: ReadonlyMap<string, string>,
): WidgetNode {
  if (!widget.events?.length) return widget;
  const events = widget.events.map((event) => ({
    ...retargetEvent(event, idMap),
    handlerName: event.code ? eventHandlerName(widget, event) : event.handlerName,
  }));
  return { ...widget, events };
}

/** Aims the event at the widgets that have taken the place of those in `idMap`. */
export function retargetEvent(
  event: EventBinding,
  idMap: ReadonlyMap<string, string>,
): EventBinding {
  const actions = mapSame(event.actions, (action) => retargetAction(action, idMap));
  return followCopiedKeyboard(patchFields(event, { actions }), idMap);
}

export function retargetAction(
  action: EventAction,
  idMap: ReadonlyMap<string, string>,
): EventAction {
  const targetWidgetId = idMap.get(targetWidgetIdOf(action) ?? '');
  return targetWidgetId ? patchAction(action, { targetWidgetId }) : action;
}

/** LV_EVENT_VALUE_CHANGED gives value_changed. */
export function eventHandlerSuffix(code: string): string {
  return code
    .replace(/^LV_EVENT_/, '')
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '_');
}

export function eventHandlerName(
  widget: Pick<WidgetNode, 'varName'>,
  { code, buttonIndex }: Pick<EventBinding, 'code' | 'buttonIndex'>,
): string {
  const button = typeof buttonIndex === 'number' ? `_btn${buttonIndex}` : '';
  return `${widget.varName}${button}_${eventHandlerSuffix(code)}`;
}
