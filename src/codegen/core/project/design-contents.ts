import { listCodegenScreens } from '../../../model/components/component-documents.ts';
import type { EventAction } from '../../../model/events/event-action.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { StyleChange } from '../../../model/styles/style-change.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';

// All that code is generated for, to find out whether a design uses something.

/** Of screens, of components, and of instances as they change their component. */
export function designWidgets(project: ProjectDocument): readonly WidgetNode[] {
  return listCodegenScreens(project).flatMap(({ widgets }) => [...walkWidgets(widgets)]);
}

/** Of all events and timers. */
export function designActions(project: ProjectDocument): readonly EventAction[] {
  const owners = [
    ...designWidgets(project).flatMap(({ events = [] }) => events),
    ...project.screens.flatMap(({ events = [], timers = [] }) => [...events, ...timers]),
    ...(project.timers ?? []),
  ];
  return owners.flatMap(({ actions }) => actions);
}

/** The styles of each widget, and those that each action sets. */
export function designStyleLists(project: ProjectDocument): readonly (readonly StyleChange[])[] {
  return [...designWidgets(project), ...designActions(project)].map((owner) =>
    'styleChanges' in owner ? (owner.styleChanges ?? []) : [],
  );
}
