import { filterSame, mapSame } from '../../base/lists.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import { collectWidgetIds, findWidgetById } from '../widgets/widget-tree.ts';
import type { ComponentDef, ComponentInterfaceAction, ComponentTrigger } from './component-def.ts';

export function findTrigger(
  component: ComponentDef | undefined,
  id: string | undefined,
): ComponentTrigger | undefined {
  return component?.triggers?.find((trigger) => trigger.id === id);
}

export function findComponentAction(
  component: ComponentDef | undefined,
  id: string | undefined,
): ComponentInterfaceAction | undefined {
  return component?.actions?.find((action) => action.id === id);
}

/** The trigger with the inner widget that raises it; absent unless both exist. */
export function resolveComponentTrigger(
  component: ComponentDef | undefined,
  id: string | undefined,
): { readonly trigger: ComponentTrigger; readonly widget: WidgetNode } | undefined {
  const trigger = findTrigger(component, id);
  const widget = findWidgetById(component?.widgets ?? [], trigger?.widgetId ?? '');
  return trigger && widget && { trigger, widget };
}

/** The action with the inner widget it acts on; absent unless both exist. */
export function resolveComponentAction(
  component: ComponentDef | undefined,
  id: string | undefined,
): { readonly action: ComponentInterfaceAction; readonly widget: WidgetNode } | undefined {
  const action = findComponentAction(component, id);
  const widget = findWidgetById(component?.widgets ?? [], action?.widgetId ?? '');
  return action && widget && { action, widget };
}

/** Drops the triggers and actions whose inner widget is gone. */
export function pruneInterfaceBindings(component: ComponentDef): ComponentDef {
  const widgetIds = collectWidgetIds(component.widgets);
  return withInterface(component, (entries) => {
    const kept = filterSame(entries, (entry) => widgetIds.has(entry.widgetId));
    return kept.length > 0 ? kept : undefined;
  });
}

/** Points triggers and actions at the widgets' new ids. */
export function remapInterfaceWidgetIds(
  component: ComponentDef,
  idMap: ReadonlyMap<string, string>,
): ComponentDef {
  return withInterface(component, (entries) =>
    mapSame(entries, (entry) => {
      const widgetId = idMap.get(entry.widgetId);
      return widgetId ? { ...entry, widgetId } : entry;
    }),
  );
}

/** Gives triggers and actions new ids. */
export function renameInterfaceIds(
  component: ComponentDef,
  idMap: ReadonlyMap<string, string>,
): ComponentDef {
  return withInterface(component, (entries) =>
    mapSame(entries, (entry) => {
      const id = idMap.get(entry.id);
      return id ? { ...entry, id } : entry;
    }),
  );
}

/**
 * The old ids of the triggers and actions that a new version of a component kept by name,
 * by their new ids.
 */
export function matchInterfaceByName(
  newComponent: ComponentDef,
  oldComponent: ComponentDef | undefined,
): Map<string, string> {
  return new Map([
    ...matchByName(newComponent.triggers, oldComponent?.triggers),
    ...matchByName(newComponent.actions, oldComponent?.actions),
  ]);
}

type InterfaceEntry = ComponentTrigger | ComponentInterfaceAction;

function matchByName(
  newEntries: readonly InterfaceEntry[] = [],
  oldEntries: readonly InterfaceEntry[] = [],
): [string, string][] {
  const matched = new Set<InterfaceEntry>();
  return newEntries.flatMap(({ id, name }) => {
    const match = oldEntries.find((entry) => entry.name === name && !matched.has(entry));
    if (!match) return [];
    matched.add(match);
    return [[id, match.id]];
  });
}

/** Changes both lists of the interface in the same way. */
function withInterface(
  component: ComponentDef,
  change: <Entry extends InterfaceEntry>(entries: readonly Entry[]) => readonly Entry[] | undefined,
): ComponentDef {
  const triggers = component.triggers && change(component.triggers);
  const actions = component.actions && change(component.actions);
  const isSame = triggers === component.triggers && actions === component.actions;
  return isSame ? component : { ...component, triggers, actions };
}
