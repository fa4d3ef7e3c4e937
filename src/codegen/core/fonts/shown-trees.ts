import { listCodegenScreens } from '../../../model/components/component-documents.ts';
import { expandComponentInstances } from '../../../model/components/expanded-instances.ts';
import { oncePerProject } from '../../../model/project/once-per-project.ts';
import type { WidgetTree } from '../../../model/widgets/widget-node.ts';

interface ShownTree {
  /** Absent for a component by itself, which is on no display. */
  readonly screenName?: string;
  readonly widgets: WidgetTree;
}

/**
 * The widgets of all screens with the components in place: they show their texts in the font of
 * what they stand in.
 */
export const shownTrees = oncePerProject((project): readonly ShownTree[] =>
  listCodegenScreens(project).map((screen) => ({
    screenName: project.screens.includes(screen) ? screen.name : undefined,
    widgets: expandComponentInstances(screen.widgets, project.components),
  })),
);
