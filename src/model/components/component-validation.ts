/*
 * Collects what is wrong with a project's components and their instances as a flat list of issues,
 * without throwing or changing anything. Each definition is checked against those before it, the
 * references between components are searched for a cycle, and each instance is checked against the
 * component it names. Instances are gathered from screens and from components alike, so nested
 * ones are covered too.
 */
import { isCIdentifier } from '../naming/c-identifier.ts';
import type { Screen } from '../project/screen.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import { collectWidgetIds } from '../widgets/widget-tree.ts';
import { findComponentForbiddenWidgets } from './component-contents.ts';
import { type ComponentDef, findComponentById } from './component-def.ts';
import { listComponentInstances } from './component-instances.ts';

/**
 * The ids depend on the code: a cycle has neither, a missing component has just the instance's id,
 * and a dangling override has the instance's id with that of the component it refers to.
 */
export interface ComponentIssue {
  readonly code:
    | 'duplicate-id'
    | 'invalid-name'
    | 'duplicate-name'
    | 'forbidden-widget'
    | 'cycle'
    | 'missing-component'
    | 'dangling-override';
  readonly message: string;
  readonly componentId?: string;
  readonly widgetId?: string;
}

export function validateComponents(
  components: readonly ComponentDef[],
  screens: readonly Screen[],
): ComponentIssue[] {
  // One cycle at most is reported, the first that the search meets.
  const cycle = findComponentCycle(components);
  const instances = [...screens, ...components].flatMap((host) =>
    listComponentInstances(host.widgets),
  );
  return [
    ...components.flatMap((component, index) =>
      definitionIssues(component, components.slice(0, index)),
    ),
    ...(cycle
      ? [{ code: 'cycle' as const, message: `Component reference cycle: ${cycle.join(' -> ')}` }]
      : []),
    ...instances.flatMap((instance) => instanceIssues(instance, components)),
  ];
}

/** Component ids from one component through its instances back to itself. */
export function findComponentCycle(components: readonly ComponentDef[]): string[] | undefined {
  // Ids whose instances have been searched to the end. A component used in several places is thus
  // walked once.
  const finished = new Set<string>();

  // `path` holds the ids being searched, outermost first. Meeting one of them again closes a
  // cycle: with a path of entry, a, b the id `a` is at index 1, which gives a, b, a.
  const search = (id: string, path: readonly string[]): string[] | undefined => {
    const start = path.indexOf(id);
    if (start >= 0) return [...path.slice(start), id];
    if (finished.has(id)) return undefined;
    // An unknown id counts as a component without widgets, so the search ends there;
    // `instanceIssues` reports it.
    const instances = listComponentInstances(findComponentById(components, id)?.widgets ?? []);
    const cycle = firstFound(instances, ({ componentId }) =>
      componentId ? search(componentId, [...path, id]) : undefined,
    );
    finished.add(id);
    return cycle;
  };

  // Starts from every component in turn, as a cycle may be out of reach from the first one.
  return firstFound(components, ({ id }) => search(id, []));
}

/**
 * `earlier` holds the components before this one, so the first of several duplicates gets no
 * issue.
 */
function definitionIssues(
  component: ComponentDef,
  earlier: readonly ComponentDef[],
): ComponentIssue[] {
  const { id: componentId, name } = component;
  const checks = [
    {
      code: 'duplicate-id',
      isFound: earlier.some(({ id }) => id === componentId),
      message: `Duplicate component id ${componentId}`,
    },
    {
      code: 'invalid-name',
      isFound: !isCIdentifier(name),
      message: `Component name "${name}" is not a valid C identifier`,
    },
    {
      code: 'duplicate-name',
      isFound: earlier.some((other) => other.name.toLowerCase() === name.toLowerCase()),
      message: `Component name "${name}" is duplicated`,
    },
  ] as const;
  const forbidden = findComponentForbiddenWidgets(component).map(({ id, type }) => ({
    code: 'forbidden-widget' as const,
    message: `Widget type ${type} is not allowed inside component ${name}`,
    componentId,
    widgetId: id,
  }));
  return [
    ...checks
      .filter((check) => check.isFound)
      .map(({ code, message }) => ({ code, message, componentId })),
    ...forbidden,
  ];
}

function instanceIssues(
  instance: WidgetNode,
  components: readonly ComponentDef[],
): ComponentIssue[] {
  // An instance without a component id is looked up under an empty one, and the message then ends
  // without an id.
  const { id: widgetId, varName, componentId = '', componentOverrides = {} } = instance;
  const component = findComponentById(components, componentId);
  if (!component) {
    const message = `Instance ${varName} references missing component ${componentId}`;
    return [{ code: 'missing-component', message, widgetId }];
  }
  // Without a component there would be no inner widgets to compare with, hence the early return
  // above.
  const innerIds = collectWidgetIds(component.widgets);
  return Object.keys(componentOverrides)
    .filter((childId) => !innerIds.has(childId))
    .map((childId) => ({
      code: 'dangling-override',
      message: `Instance ${varName} overrides unknown child ${childId}`,
      componentId,
      widgetId,
    }));
}

/**
 * Returns what `find` gives, not the item, and stops at the first truthy result, so later items
 * are not searched.
 */
function firstFound<Item, Found>(
  items: readonly Item[],
  find: (item: Item) => Found | undefined,
): Found | undefined {
  for (const item of items) {
    const found = find(item);
    if (found) return found;
  }
  return undefined;
}
