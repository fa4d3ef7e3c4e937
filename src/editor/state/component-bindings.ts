import { patchFields } from '../../base/change-fields.ts';
import { mapSame } from '../../base/lists.ts';
import { pruneAllInstanceOverrides } from '../../model/components/prune-overrides.ts';
import {
  type DroppedBindings,
  dropStaleInterfaceBindings,
} from '../../model/components/stale-bindings.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { t } from '../i18n/texts.ts';
import { addLog } from './actions/log.ts';
import type { DesignState } from './design-state.ts';

/** Takes out of all screens what no longer fits their components. */
export function pruneComponentBindings(project: ProjectDocument): ProjectDocument {
  return pruneProjectComponentBindings(project).project;
}

/** Removes the bindings that no longer lead anywhere, and counts them. */
export function pruneProjectComponentBindings(project: ProjectDocument): {
  readonly project: ProjectDocument;
  readonly dropped: DroppedBindings;
} {
  const { components } = project;
  const dropped = { droppedTriggerEvents: 0, droppedActions: 0 };
  if (!components?.length) return { project, dropped };
  const screens = mapSame(project.screens, (screen) => {
    const pruned = pruneAllInstanceOverrides(screen.widgets, components);
    const { widgets, screenEvents, result } = dropStaleInterfaceBindings(
      pruned.widgets,
      screen.events,
      components,
    );
    dropped.droppedTriggerEvents += result.droppedTriggerEvents;
    dropped.droppedActions += result.droppedActions;
    return patchFields(screen, { widgets, events: screenEvents });
  });
  return { project: patchFields(project, { screens }), dropped };
}

export function logDroppedBindings(state: DesignState, dropped: DroppedBindings): DesignState {
  const { droppedTriggerEvents: events, droppedActions: actions } = dropped;
  if (events + actions === 0) return state;
  return addLog(state, t('logs.component.interfaceBindingsDropped', { events, actions }), 'warn');
}
