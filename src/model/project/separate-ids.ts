import { changeFields, each, patchFields } from '../../base/change-fields.ts';
import type { ComponentDef } from '../components/component-def.ts';
import { remapInterfaceWidgetIds } from '../components/component-interface.ts';
import { type ActionFields, type EventAction, targetWidgetIdOf } from '../events/event-action.ts';
import type { EventBinding } from '../events/event-binding.ts';
import { retargetAction, retargetEvent } from '../events/handler-names.ts';
import type { WidgetTree } from '../widgets/widget-node.ts';
import { mapWidgetTree, walkWidgets } from '../widgets/widget-tree.ts';
import type { ProjectDocument } from './project-document.ts';
import type { RepairLog } from './repair-log.ts';
import { RepairRun } from './repair-run.ts';
import type { Screen } from './screen.ts';

/**
 * Gives every screen, component and widget an id of its own. After a merge by hand some share one,
 * and the editor would change, save and delete them together.
 */
export function separateIds(project: ProjectDocument, log: RepairLog): ProjectDocument {
  const run = new RepairRun(project, {});
  /** Gives back an id that comes up for the first time, and another one for its repetitions. */
  const separator = (base: string, taken: () => Set<string>): SeparateId => {
    const passed = new Set<string>();
    return (id) => {
      if (!passed.has(id)) {
        passed.add(id);
        return id;
      }
      log.add('sharedIds');
      return run.makeFixId(taken(), base);
    };
  };
  const { screens, components = [] } = project;
  const idsOf = (owners: readonly (Screen | ComponentDef)[]) => {
    const ids = new Set(owners.map(({ id }) => id));
    return () => ids;
  };
  const ownScreenId = separator('screen', idsOf(screens));
  const ownComponentId = separator('component', idsOf(components));
  const ownWidgetId = separator('widget', () => run.taken.ids);

  const newIdsByComponent = new Map<string, NewIds>();
  const newIdsByScreen = new Map<string, NewIds>();
  const separated = changeFields(project, {
    screens: each<Screen>((screen) => {
      const { widgets, newIds } = separateWidgets(screen.widgets, ownWidgetId);
      const actions = each<EventAction>((action) => retargetAction(action, newIds));
      const following = changeFields(screen, {
        events: each((event) => retargetEvent(event, newIds)),
        timers: each((timer) => changeFields(timer, { actions })),
      });
      const id = ownScreenId(screen.id);
      if (newIds.size > 0) newIdsByScreen.set(id, newIds);
      return patchFields(following, { id, widgets });
    }),
    components: each<ComponentDef>((component) => {
      const { widgets, newIds } = separateWidgets(component.widgets, ownWidgetId);
      const id = ownComponentId(component.id);
      if (newIds.size > 0) newIdsByComponent.set(id, newIds);
      return patchFields(remapInterfaceWidgetIds(component, newIds), { id, widgets });
    }),
  });
  const followed =
    newIdsByScreen.size > 0 ? followOnOtherScreens(separated, newIdsByScreen) : separated;
  return newIdsByComponent.size > 0 ? followInOverrides(followed, newIdsByComponent) : followed;
}

type SeparateId = (id: string) => string;
type NewIds = ReadonlyMap<string, string>;

/** What refers to a widget from beside it follows. Of two in one tree, the first one is meant. */
function separateWidgets(
  tree: WidgetTree,
  ownId: SeparateId,
): { readonly widgets: WidgetTree; readonly newIds: NewIds } {
  const newIds = new Map<string, string>();
  const separated = mapWidgetTree(tree, (widget) => {
    const id = ownId(widget.id);
    if (id === widget.id) return widget;
    if (!newIds.has(widget.id)) newIds.set(widget.id, id);
    return { ...widget, id };
  });
  if (newIds.size === 0) return { widgets: separated, newIds };

  // Where the first one has kept its id, nothing that refers to it changes.
  for (const { id } of walkWidgets(separated)) newIds.delete(id);
  const widgets = mapWidgetTree(separated, (widget) =>
    changeFields(widget, {
      events: each((event) => retargetEvent(event, newIds)),
      keyboardTargetIds: each((id) => newIds.get(id) ?? id),
    }),
  );
  return { widgets, newIds };
}

/**
 * Actions of other screens and of global timers name the screen of their target. A widget beside
 * them is meant first: a screen that was copied by hand still names the one it was copied from.
 */
function followOnOtherScreens(
  project: ProjectDocument,
  newIdsByScreen: ReadonlyMap<string, NewIds>,
): ProjectDocument {
  const follow = (tree: WidgetTree) => {
    const ownIds = new Set([...walkWidgets(tree)].map(({ id }) => id));
    return each<EventAction>((action) => {
      const { targetScreenId = '' }: ActionFields = action;
      const newIds = newIdsByScreen.get(targetScreenId);
      return newIds && !ownIds.has(targetWidgetIdOf(action) ?? '')
        ? retargetAction(action, newIds)
        : action;
    });
  };
  const globalActions = follow([]);
  return changeFields(project, {
    screens: each((screen) => {
      const actions = follow(screen.widgets);
      const events = each<EventBinding>((event) => changeFields(event, { actions }));
      return changeFields(screen, {
        widgets: (tree) => mapWidgetTree(tree, (widget) => changeFields(widget, { events })),
        events,
        timers: each((timer) => changeFields(timer, { actions })),
      });
    }),
    timers: each((timer) => changeFields(timer, { actions: globalActions })),
  });
}

/** The overrides of an instance name the widgets inside its component. */
function followInOverrides(
  project: ProjectDocument,
  newIdsByComponent: ReadonlyMap<string, NewIds>,
): ProjectDocument {
  const widgets = (tree: WidgetTree) =>
    mapWidgetTree(tree, (widget) => {
      const newIds = newIdsByComponent.get(widget.componentId ?? '');
      if (!newIds || !widget.componentOverrides) return widget;
      const overrides = Object.entries(widget.componentOverrides);
      const followed = overrides.map(([id, override]) => [newIds.get(id) ?? id, override]);
      return { ...widget, componentOverrides: Object.fromEntries(followed) };
    });
  return changeFields(project, {
    screens: each((screen) => changeFields(screen, { widgets })),
    components: each((component) => changeFields(component, { widgets })),
  });
}
