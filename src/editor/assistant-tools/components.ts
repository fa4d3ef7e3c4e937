import { componentWarnings } from '../../design-kit/checks/component-warnings.ts';
import type { ComponentDef } from '../../model/components/component-def.ts';
import { listComponentInstances } from '../../model/components/component-instances.ts';
import { isCIdentifier } from '../../model/naming/c-identifier.ts';
import type { WidgetTree } from '../../model/widgets/widget-node.ts';
import { findWidgetById } from '../../model/widgets/widget-tree.ts';
import type { DesignState } from '../state/design-state.ts';
import { listScreens, requireProject } from './finding.ts';
import { invalidArgument, toolFailure } from './tool-failure.ts';

// What the component tools have in common.

export function requireComponent(state: DesignState, ref: string): ComponentDef {
  const { components = [] } = requireProject(state);
  const component =
    components.find(({ id }) => id === ref) ??
    components.find(({ name }) => name === ref) ??
    components.find(({ name }) => name.toLowerCase() === ref.toLowerCase());
  if (component) return component;
  const available = components.map(({ name }) => name);
  throw toolFailure(
    'not-found',
    `Component not found: ${ref}`,
    available.length > 0
      ? `Available components: ${available.join(', ')}`
      : 'The project has no custom components; create one with component_create.',
    { ref, available },
  );
}

/** Instances stand on screens alone. */
export function requireScreenCanvas(state: DesignState): void {
  const { activeComponentId } = state;
  if (activeComponentId === null) return;
  const component = requireProject(state).components?.find(({ id }) => id === activeComponentId);
  throw toolFailure(
    'precondition-failed',
    `Component "${component?.name ?? activeComponentId}" is open for editing, so the canvas is not a screen.`,
    'Call component_close first (or ask the user to leave the component editor), then try again.',
  );
}

/** Gives the name as it can be stored. */
export function checkComponentName(state: DesignState, wanted: string, ownId?: string): string {
  const name = wanted.trim();
  if (!isCIdentifier(name)) {
    throw invalidArgument(
      `"${name}" is not a valid component name.`,
      'Use a C identifier: letters, digits and underscores, not starting with a digit.',
    );
  }
  const others = requireProject(state).components?.filter(({ id }) => id !== ownId) ?? [];
  const other = others.find((each) => each.name.toLowerCase() === name.toLowerCase());
  if (!other) return name;
  throw invalidArgument(
    `Component name "${name}" is already used by "${other.name}".`,
    'Component names are compared ignoring case.',
  );
}

export function countInstances(state: DesignState, componentId: string): number {
  const trees = listScreens(state).map(({ widgets }) => widgets);
  return trees.flatMap((tree) => listComponentInstances(tree, componentId)).length;
}

export function summarizeComponent(state: DesignState, component: ComponentDef) {
  const { id, name, w, h, triggers = [], actions = [], widgets } = component;
  const inner = (widgetId: string) => ({
    widget: findWidgetById(widgets, widgetId)?.varName ?? '',
    widgetId,
  });
  return {
    id,
    name,
    w,
    h,
    instanceCount: countInstances(state, id),
    ...(id === state.activeComponentId && { open: true }),
    triggers: triggers.map((each) => ({
      name: each.name,
      ...inner(each.widgetId),
      event: each.code,
    })),
    actions: actions.map((each) => ({
      name: each.name,
      ...inner(each.widgetId),
      operation: each.operation,
    })),
  };
}

/** For the answer of a tool that has changed a component. */
export function problemsIn(state: DesignState, componentId: string) {
  const component = requireComponent(state, componentId);
  const warnings = componentWarnings(requireProject(state), state.activeScreenId, component);
  return warnings.length > 0 ? { warnings } : {};
}

/** What a client is told of a component, with its widgets. */
export function describeComponent(state: DesignState, componentId: string) {
  const component = requireComponent(state, componentId);
  return { ...summarizeComponent(state, component), widgets: describeInside(component.widgets) };
}

function describeInside(tree: WidgetTree): readonly object[] {
  return tree.map(({ id, varName, type, children }) => ({
    id,
    varName,
    type,
    ...(children.length > 0 && { children: describeInside(children) }),
  }));
}
