import type { Change } from '../../base/change-fields.ts';
import { isSameList } from '../../base/lists.ts';

/** Answers what stands in the place of a reference: nothing leaves it as it is, null drops it. */
export type RefMapper = (ref: string) => string | null | undefined;

/**
 * Lets the mapper replace a reference. Only texts refer to something; it sees them without the
 * blanks around them.
 */
export function mapRef<Value>(value: Value, mapper: RefMapper): Value | string | null {
  const ref = typeof value === 'string' ? value.trim() : '';
  const mapped = ref ? mapper(ref) : undefined;
  return mapped === undefined || mapped === ref ? value : mapped;
}

/** Maps the references in a list of changes. One whose reference is dropped goes as a whole. */
export function mapChangedRefs<Item extends { readonly property: string; readonly value: unknown }>(
  holdsRef: (property: string) => boolean,
  mapper: RefMapper,
): Change<readonly Item[]> {
  return (items) => {
    const mapped = items.flatMap((item) => {
      if (!holdsRef(item.property)) return item;
      const value = mapRef(item.value, mapper);
      if (value === item.value) return item;
      return value === null ? [] : { ...item, value };
    });
    return isSameList(mapped, items) ? items : mapped;
  };
}

/** What a walker finds, when its mapper only looks. */
export function refsMet(walk: (mapper: RefMapper) => void): ReadonlySet<string> {
  const refs = new Set<string>();
  walk((ref) => {
    refs.add(ref);
    return undefined;
  });
  return refs;
}
