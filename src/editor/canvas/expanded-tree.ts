import { type ComponentDef, findComponentById } from '../../model/components/component-def.ts';
import {
  isComponentInstance,
  parseInstanceWidgetKey,
} from '../../model/components/component-instances.ts';
import { expandComponentInstances } from '../../model/components/expanded-instances.ts';
import type { WidgetNode, WidgetTree } from '../../model/widgets/widget-node.ts';
import { mapWidgetTree } from '../../model/widgets/widget-tree.ts';

/**
 * Puts the inner widgets into every component instance. An instance that stayed the same gives the
 * same ones again, so that they aren't drawn anew after each edit.
 */
export function expandedTree(
  tree: WidgetTree,
  components: readonly ComponentDef[] | undefined,
): WidgetTree {
  return mapWidgetTree(tree, (widget) =>
    isComponentInstance(widget) && !isInnerWidget(widget.id)
      ? expandedInstance(widget, components)
      : widget,
  );
}

/** Belongs to a component and is only seen through one of its instances. */
export function isInnerWidget(id: string): boolean {
  return parseInstanceWidgetKey(id) !== undefined;
}

function expandedInstance(
  instance: WidgetNode,
  components: readonly ComponentDef[] | undefined,
): WidgetNode {
  const component = findComponentById(components, instance.componentId);
  const known = expandedInstances.get(instance);
  if (known && known.component === component) return known.expanded;
  const [expanded = instance] = expandComponentInstances([instance], components);
  expandedInstances.set(instance, { component, expanded });
  return expanded;
}

const expandedInstances = new WeakMap<
  WidgetNode,
  { readonly component: ComponentDef | undefined; readonly expanded: WidgetNode }
>();
