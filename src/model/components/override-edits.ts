/*
 * Edits the override that an instance holds for one inner widget, always by returning a new or the
 * same record and never by changing one in place. An edit arrives as a patch, is compared with the
 * component's own widget and is merged into the earlier override; single values can also be looked
 * up and taken out by an entry that names them. Results of edits and removals pass through
 * compactOverride, so undefined means that no override is left.
 */
import { type StyleChange, styleChangeKey } from '../styles/style-change.ts';
import { mergeStyleChanges } from '../styles/style-rules.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import type { InstanceOverride } from './instance-override.ts';
import { compactOverride } from './instance-overrides.ts';
import { isOverridableProp } from './overridable-props.ts';

/**
 * The override after an edit. It keeps only what differs from the component's own widget, so that
 * the instance follows the component in everything else.
 */
export function diffInstanceOverride(
  inner: WidgetNode,
  override: InstanceOverride = {},
  patch: InstanceOverride,
): InstanceOverride | undefined {
  const { properties, textKeys, styleChanges, ...fields } = override;
  const {
    properties: newProperties = {},
    textKeys: newTextKeys,
    styleChanges: newStyleChanges,
    ...newFields
  } = patch;
  // An inner widget without these fields counts as visible and without flags, so a patch of
  // hidden: false on it is no difference.
  const { hidden = false, flags = [], x, y, w, h } = inner;
  // Only the patch is filtered. Properties that the earlier override already holds pass through
  // unchecked.
  const overridable = Object.entries(newProperties).filter(([key]) =>
    isOverridableProp(inner.type, key),
  );
  // For text keys an absent binding equals the empty key. Unbinding a text that has no key is
  // therefore dropped, while unbinding one with a key is kept.
  return compactOverride({
    ...withDifferences(fields, newFields, { hidden, flags, x, y, w, h }),
    properties: withDifferences(properties, Object.fromEntries(overridable), inner.properties),
    textKeys: withDifferences(textKeys, newTextKeys, inner.textKeys, ''),
    styleChanges: withStyleDifferences(styleChanges, newStyleChanges, inner.styleChanges),
  });
}

/**
 * An edited text no longer shows its translation, and one that is the component's own does again. One
 * that was emptied stays empty, also where the component has nothing but the translation.
 */
export function syncOverrideTextKeys(inner: WidgetNode, patch: InstanceOverride): InstanceOverride {
  const { properties = {}, textKeys = {} } = patch;
  const bindings = Object.entries(properties).flatMap(([property, value]) => {
    const ownKey = inner.textKeys?.[property];
    // Nothing to decide without an own key, and a key that the patch sets explicitly takes
    // precedence.
    if (!ownKey || property in textKeys || !isOverridableProp(inner.type, property)) return [];
    // The own key set here equals the component's, so diffInstanceOverride later removes it as no
    // difference, and with it any earlier unbinding.
    const isOwn = value !== '' && isSameValue(value, inner.properties[property]);
    return [[property, isOwn ? ownKey : '']];
  });
  if (bindings.length === 0) return patch;
  return { ...patch, textKeys: { ...textKeys, ...Object.fromEntries(bindings) } };
}

/** Names one value of an override. */
export type OverrideEntry =
  | { readonly kind: 'property' | 'textKey'; readonly key: string }
  | ({ readonly kind: 'style' } & Omit<StyleChange, 'value'>)
  | { readonly kind: 'hidden' | 'flags' }
  | { readonly kind: 'geometry'; readonly key: 'x' | 'y' | 'w' | 'h' };

export function hasOverrideEntry(
  override: InstanceOverride | undefined,
  entry: OverrideEntry,
): boolean {
  switch (entry.kind) {
    case 'property':
      // Tests for the key and not the value, so a text overridden with an empty string is found.
      return entry.key in (override?.properties ?? {});
    case 'textKey':
      return entry.key in (override?.textKeys ?? {});
    case 'style':
      return (override?.styleChanges ?? []).some((change) => isSameStyle(change, entry));
    case 'geometry':
      // Compares with undefined because 0 is a real position.
      return override?.[entry.key] !== undefined;
    default:
      return override?.[entry.kind] !== undefined;
  }
}

export function removeOverrideEntry(
  override: InstanceOverride,
  entry: OverrideEntry,
): InstanceOverride | undefined {
  // Even with nothing to remove, the result is compacted, so an override of empty fields becomes
  // undefined.
  if (!hasOverrideEntry(override, entry)) return compactOverride(override);
  const { properties = {}, textKeys = {}, styleChanges = [] } = override;
  switch (entry.kind) {
    case 'property':
      return compactOverride({ ...override, properties: withoutKey(properties, entry.key) });
    case 'textKey':
      return compactOverride({ ...override, textKeys: withoutKey(textKeys, entry.key) });
    case 'style':
      return compactOverride({
        ...override,
        styleChanges: styleChanges.filter((change) => !isSameStyle(change, entry)),
      });
    case 'geometry':
      return compactOverride({ ...override, [entry.key]: undefined });
    default:
      return compactOverride({ ...override, [entry.kind]: undefined });
  }
}

/** Sets the changes that differ from the widget's own values and removes the others. */
function withDifferences<T>(
  current: Readonly<Record<string, T>> = {},
  changes: Readonly<Record<string, T>> = {},
  own: Readonly<Record<string, T>> = {},
  absent?: T,
): Record<string, T> {
  // Current values that the patch does not mention stay without a comparison. With current {
  // hidden: true, w: 50 }, changes { hidden: undefined, w: 100 } and an own w of 100, both go: the
  // first is undefined, the second equals the own value.
  const entries = Object.entries({ ...current, ...changes }).filter(
    ([key, value]) =>
      !(key in changes) || (value !== undefined && !isSameValue(value, own[key] ?? absent)),
  );
  return Object.fromEntries(entries);
}

function withStyleDifferences(
  current: readonly StyleChange[] = [],
  changes: readonly StyleChange[] = [],
  own: readonly StyleChange[] = [],
): readonly StyleChange[] {
  // Both the style and its value must match; the same property with another value is a real
  // change.
  const isOwn = (change: StyleChange) =>
    own.some((style) => isSameStyle(style, change) && isSameValue(style.value, change.value));
  const reverted = changes.filter(isOwn);
  // A change back to the widget's own value is not stored, but it must also remove the earlier
  // override of that style, or the old value would stay in force.
  const kept = current.filter((change) => !reverted.some((style) => isSameStyle(style, change)));
  return mergeStyleChanges(
    kept,
    changes.filter((change) => !isOwn(change)),
  );
}

function withoutKey<T>(record: Readonly<Record<string, T>>, key: string): Record<string, T> {
  return Object.fromEntries(Object.entries(record).filter(([other]) => other !== key));
}

type StyleIdentity = Omit<StyleChange, 'value'>;

function isSameStyle(a: StyleIdentity, b: StyleIdentity): boolean {
  return styleChangeKey(a) === styleChangeKey(b);
}

function isSameValue(a: unknown, b: unknown): boolean {
  // Compares by content, so separate lists of flags with the same entries are equal. Order counts:
  // ['a', 'b'] differs from ['b', 'a'].
  return JSON.stringify(a) === JSON.stringify(b);
}
