import type { ProjectDocument } from '../project/project-document.ts';
import { removeOrDetachInstances } from './detached-widgets.ts';

/** The project without components: plain widgets stand for the instances on its screens. */
export function withoutComponents(project: ProjectDocument): ProjectDocument {
  const { screens, components = [] } = project;
  if (components.length === 0) return project;
  return {
    ...project,
    components: undefined,
    screens: screens.map((screen) => ({
      ...screen,
      widgets: components.reduce(
        (widgets, component) => removeOrDetachInstances(widgets, component, 'detach'),
        screen.widgets,
      ),
    })),
  };
}
