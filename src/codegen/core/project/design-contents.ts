import { listCodegenScreens } from '../../../model/components/component-documents.ts';
import type { EventAction } from '../../../model/events/event-action.ts';
import { oncePerProject } from '../../../model/project/once-per-project.ts';
import type { StyleChange } from '../../../model/styles/style-change.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';

// All that code is generated for, to find out whether a design uses something.

/** The widgets of screens, of components, and of instances as they change their component. */
export const designWidgets = oncePerProject((project): readonly WidgetNode[] =>
  listCodegenScreens(project).flatMap(({ widgets }) => [...walkWidgets(widgets)]),
);

/** The actions of all events and timers. */
export const designActions = oncePerProject((project): readonly EventAction[] => {
  const owners = [
    ...designWidgets(project).flatMap(({ events = [] }) => events),
    ...project.screens.flatMap(({ events = [], timers = [] }) => [...events, ...timers]),
    ...(project.timers ?? []),
  ];
  return owners.flatMap(({ actions }) => actions);
});

/** The styles of each widget, and those that each action sets. */
export const designStyleLists = oncePerProject((project): readonly (readonly StyleChange[])[] =>
  [...designWidgets(project), ...designActions(project)].map((owner) =>
    'styleChanges' in owner ? (owner.styleChanges ?? []) : [],
  ),
);
