import type { ProjectDocument } from '../project/project-document.ts';
import type { Screen } from '../project/screen.ts';
import type { WidgetTree } from '../widgets/widget-node.ts';
import { type ComponentDef, findComponentById } from './component-def.ts';
import { listComponentInstances } from './component-instances.ts';
import { componentSymbol } from './component-names.ts';
import { applyComponentOverrides, countComponentOverrides } from './instance-overrides.ts';

/** Begins the id under which a component stands among the screens. */
const componentScreenPrefix = 'component:';

export function componentScreenId(componentId: string): string {
  return `${componentScreenPrefix}${componentId}`;
}

/** The component's id, absent for the id of a screen. */
export function parseComponentScreenId(screenId: string): string | undefined {
  return screenId.startsWith(componentScreenPrefix)
    ? screenId.slice(componentScreenPrefix.length)
    : undefined;
}

/** A screen or a component, as something with widgets that the user edits. */
export interface DesignDocument {
  readonly id: string;
  readonly name: string;
  readonly widgets: WidgetTree;
  readonly isComponent: boolean;
}

export function listDesignDocuments(project: ProjectDocument): DesignDocument[] {
  const { screens, components = [] } = project;
  return [
    ...screens.map(({ id, name, widgets }) => ({ id, name, widgets, isComponent: false })),
    ...components.map(({ id, name, widgets }) => ({
      id: componentScreenId(id),
      name,
      widgets,
      isComponent: true,
    })),
  ];
}

/** The screens and, in the form of screens, the components under their names in C. */
export function listScreensAndComponents(project: ProjectDocument): Screen[] {
  const { screens, components = [] } = project;
  const componentScreens = components.map((component) => ({
    id: componentScreenId(component.id),
    name: componentSymbol(component),
    widgets: component.widgets,
  }));
  return [...screens, ...componentScreens];
}

/** All that code is generated for: an instance with overrides may need fonts of its own. */
export function listCodegenScreens(project: ProjectDocument): Screen[] {
  const instances = project.screens.flatMap((screen) =>
    listOverriddenInstances(screen, project.components),
  );
  return [...listScreensAndComponents(project), ...instances];
}

function listOverriddenInstances(screen: Screen, components?: readonly ComponentDef[]): Screen[] {
  return listComponentInstances(screen.widgets).flatMap((instance) => {
    const component = findComponentById(components, instance.componentId);
    const overrides = instance.componentOverrides;
    if (!component || countComponentOverrides(overrides) === 0) return [];
    return {
      id: `${screen.id}:${instance.id}`,
      name: `${componentSymbol(component)}_${instance.varName}`,
      widgets: applyComponentOverrides(component, overrides),
    };
  });
}
