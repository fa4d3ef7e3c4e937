/*
 * Cleans the overrides stored in the instances of a widget tree after their components have
 * changed. For each instance whose component is found, the entries are matched with the
 * component's inner widgets and then reduced to the properties that the widget's type lets an
 * instance change. Unchanged records are passed on by identity at each level, and the changed
 * flags rest on that.
 */
import type { WidgetTree } from '../widgets/widget-node.ts';
import { findWidgetById, mapWidgetTree } from '../widgets/widget-tree.ts';
import { type ComponentDef, findComponentById } from './component-def.ts';
import { isComponentInstance } from './component-instances.ts';
import type { InstanceOverride, InstanceOverrides } from './instance-override.ts';
import { compactOverride } from './instance-overrides.ts';
import { isOverridableProp } from './overridable-props.ts';

/** Drops what no longer fits the component: lost inner widgets and values that stay its own. */
function pruneInstanceOverrides(
  component: ComponentDef,
  overrides: InstanceOverrides | undefined,
): { readonly overrides: InstanceOverrides | undefined; readonly changed: boolean } {
  const entries = Object.entries(overrides ?? {});
  const kept = entries.flatMap(([childId, override]) => {
    // Searches all of the component's widgets, not just those in its frame, so overrides of a
    // widget moved outside are kept.
    const inner = findWidgetById(component.widgets, childId);
    const pruned = inner && pruneProperties(inner.type, override);
    return pruned ? [[childId, pruned] as const] : [];
  });
  // pruneProperties returns the very same override when it drops nothing, so comparing references
  // is enough.
  const isSame =
    kept.length === entries.length &&
    kept.every(([childId, entry]) => entry === overrides?.[childId]);
  if (isSame) return { overrides, changed: false };
  return { overrides: kept.length > 0 ? Object.fromEntries(kept) : undefined, changed: true };
}

/** Does so for the instances of every component that exists. */
export function pruneAllInstanceOverrides(
  tree: WidgetTree,
  components: readonly ComponentDef[] | undefined,
): { readonly widgets: WidgetTree; readonly changed: boolean } {
  const widgets = mapWidgetTree(tree, (widget) => {
    const component = isComponentInstance(widget)
      ? findComponentById(components, widget.componentId)
      : undefined;
    // An instance whose component is missing keeps its overrides.
    if (!component) return widget;
    const { overrides, changed } = pruneInstanceOverrides(component, widget.componentOverrides);
    return changed ? { ...widget, componentOverrides: overrides } : widget;
  });
  return { widgets, changed: widgets !== tree };
}

function pruneProperties(type: string, override: InstanceOverride): InstanceOverride | undefined {
  const properties = Object.entries(override.properties ?? {});
  const kept = properties.filter(([property]) => isOverridableProp(type, property));
  if (kept.length === properties.length) return override;
  // Other fields survive, and undefined comes back only if nothing else is set, which makes the
  // caller drop the entry.
  return compactOverride({ ...override, properties: Object.fromEntries(kept) });
}
