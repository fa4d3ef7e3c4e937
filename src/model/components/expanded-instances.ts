/*
 * Replaces the component instances of a widget tree with plain objects that hold the component's
 * widgets. The walk goes down through ordinary widgets and stops at an instance, where the
 * overrides are applied, the inner ids are made specific to the instance and the root is built
 * around the result.
 */
import { mapSame } from '../../base/lists.ts';
import type { WidgetNode, WidgetTree } from '../widgets/widget-node.ts';
import { mapWidgetTree } from '../widgets/widget-tree.ts';
import { type ComponentDef, findComponentById } from './component-def.ts';
import { instanceWidgetKey, isComponentInstance } from './component-instances.ts';
import { applyComponentOverrides } from './instance-overrides.ts';
import { instanceRoot } from './instance-root.ts';

/** The tree as the editor draws it: each instance with the widgets of its component. */
export function expandComponentInstances(
  tree: WidgetTree,
  components: readonly ComponentDef[] | undefined,
): WidgetTree {
  if (!components?.length) return tree;
  return mapSame(tree, (widget) => {
    // Not expanded any deeper: a damaged project may hold a component that contains itself.
    if (isComponentInstance(widget)) return expandInstance(widget, components);
    const children = expandComponentInstances(widget.children, components);
    // A copy here would make the widget look changed by identity although nothing below it is.
    return children === widget.children ? widget : { ...widget, children };
  });
}

function expandInstance(instance: WidgetNode, components: readonly ComponentDef[]): WidgetNode {
  const component = findComponentById(components, instance.componentId);
  // Without its component, the instance is still drawn, as an empty object with its own id and
  // frame.
  if (!component) {
    const properties = { ...instance.properties, scrollbar_mode: 'OFF' };
    return { ...instance, type: 'lv_obj', properties, children: [] };
  }
  // Overrides are keyed by the ids inside the component, so they must be applied before those ids
  // are replaced.
  const inner = applyComponentOverrides(component, instance.componentOverrides);
  const children = mapWidgetTree(inner, (widget) => ({
    ...widget,
    id: instanceWidgetKey(instance.id, widget.id),
    events: undefined,
  }));
  return instanceRoot(instance, component, children);
}
