import { mergeStyleChanges } from '../styles/style-rules.ts';
import type { WidgetNode, WidgetTree } from '../widgets/widget-node.ts';
import { mapWidgetTree } from '../widgets/widget-tree.ts';
import { widgetsInFrame } from './component-contents.ts';
import type { ComponentDef } from './component-def.ts';
import type { InstanceOverride, InstanceOverrides } from './instance-override.ts';

/** The component's widgets as one instance shows them. */
export function applyComponentOverrides(
  component: ComponentDef,
  overrides: InstanceOverrides = {},
): WidgetTree {
  return mapWidgetTree(widgetsInFrame(component), (widget) =>
    applyComponentOverride(widget, overrides[widget.id]),
  );
}

/** Changes the widget alone; its children have overrides of their own. */
export function applyComponentOverride(
  widget: WidgetNode,
  override: InstanceOverride | undefined,
): WidgetNode {
  const compact = override && compactOverride(override);
  if (!compact) return widget;
  const { properties, textKeys, styleChanges, ...fields } = compact;
  return {
    ...widget,
    ...fields,
    properties: { ...widget.properties, ...properties },
    textKeys: textKeys ? bindTexts(widget.textKeys, textKeys) : widget.textKeys,
    styleChanges: styleChanges
      ? mergeStyleChanges(widget.styleChanges ?? [], styleChanges)
      : widget.styleChanges,
  };
}

function bindTexts(own: WidgetNode['textKeys'], changed: Readonly<Record<string, string>>) {
  return Object.fromEntries(Object.entries({ ...own, ...changed }).filter(([, key]) => key));
}

/** Drops the fields that change nothing. Nothing is left of an override without others. */
export function compactOverride(override: InstanceOverride): InstanceOverride | undefined {
  const fields = Object.entries(override);
  const kept = fields.filter(([field, value]) => !changesNothing(field, value));
  if (kept.length === 0) return undefined;
  return kept.length === fields.length ? override : Object.fromEntries(kept);
}

export function isEmptyOverride(override: InstanceOverride | undefined): boolean {
  return !override || !compactOverride(override);
}

function changesNothing(field: string, value: unknown): boolean {
  if (value === undefined) return true;
  // An empty list of flags clears those of the inner widget.
  return field !== 'flags' && typeof value === 'object' && Object.keys(value ?? {}).length === 0;
}

/** The number of values that an instance changes in one inner widget. */
export function countOverrideEntries(override: InstanceOverride | undefined): number {
  const { properties = {}, textKeys = {}, styleChanges = [], ...fields } = override ?? {};
  const setFields = Object.values(fields).filter((value) => value !== undefined);
  return (
    Object.keys(properties).length +
    Object.keys(textKeys).length +
    styleChanges.length +
    setFields.length
  );
}

export function countComponentOverrides(overrides: InstanceOverrides = {}): number {
  return Object.values(overrides).reduce((sum, entry) => sum + countOverrideEntries(entry), 0);
}
