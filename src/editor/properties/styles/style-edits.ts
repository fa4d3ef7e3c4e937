import type { StyleChange, StyleValue } from '../../../model/styles/style-change.ts';
import { mergeStyleChanges } from '../../../model/styles/style-rules.ts';
import { styleValue } from '../../../model/styles/style-value.ts';
import { isSameValue } from '../../state/same-value.ts';

/** What a style editor shows of a widget. */
export interface StylePlace {
  readonly part: string;
  readonly state: string;
}

export type StylePatch = Readonly<Record<string, StyleValue>>;

/** Style values as changes of one place. */
export function styleChangesOf(values: StylePatch, place: StylePlace): readonly StyleChange[] {
  return Object.entries(values).map(([property, value]) => ({ property, ...place, value }));
}

export function upsertStyleValues(
  changes: readonly StyleChange[],
  values: StylePatch,
  place: StylePlace,
): readonly StyleChange[] {
  return mergeStyleChanges(changes, styleChangesOf(values, place));
}

/** With a base, which is what a component gives to its instances, only what differs from it. */
export function isStyleOverridden(
  changes: readonly StyleChange[],
  key: string,
  { part, state }: StylePlace,
  base: readonly StyleChange[] = [],
): boolean {
  const own = styleValue(changes, part, state, key);
  return own !== undefined && !isSameValue(own, styleValue(base, part, state, key));
}

/** Takes values away, or back to those of the base. */
export function resetStyleKeys(
  changes: readonly StyleChange[],
  keys: readonly string[],
  place: StylePlace,
  base: readonly StyleChange[] = [],
): readonly StyleChange[] {
  const isReset = ({ property, part, state }: StyleChange) =>
    keys.includes(property) && part === place.part && state === place.state;
  return [...changes.filter((change) => !isReset(change)), ...base.filter(isReset)];
}
