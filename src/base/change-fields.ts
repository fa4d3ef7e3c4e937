import { mapSame } from './lists.ts';

// Each gives back the same object when nothing in it changed.

export type Change<Value> = (value: Value) => Value;

type ValueMap<Value> = Readonly<Record<string, Value>>;

/** A record with other fields, like a spread, but the same record when nothing changes. */
export function patchFields<Fields extends object>(record: Fields, patch: Partial<Fields>): Fields {
  const names = Object.keys(patch) as (keyof Fields)[];
  return names.every((name) => record[name] === patch[name]) ? record : { ...record, ...patch };
}

/** Changes those of the fields that the record has. */
export function changeFields<Fields extends object>(
  record: Fields,
  changes: {
    readonly [Name in keyof Fields]?: (value: NonNullable<Fields[Name]>) => Fields[Name];
  },
): Fields {
  const patch: Partial<Fields> = {};
  for (const name of Object.keys(changes) as (keyof Fields)[]) {
    const value = record[name];
    if (value) patch[name] = changes[name]?.(value);
  }
  return patchFields(record, patch);
}

/** Changes every item of a list in `changeFields`. */
export function each<Item>(change: Change<Item>): Change<readonly Item[]> {
  return (list) => mapSame(list, change);
}

/** Changes every value of a map in `changeFields`. */
export function eachValue<Value>(change: Change<NonNullable<Value>>): Change<ValueMap<Value>> {
  return (map) =>
    changeFields(map, Object.fromEntries(Object.keys(map).map((key) => [key, change])));
}

export function filterValues<Value>(
  map: ValueMap<Value>,
  keep: (value: Value, name: string) => boolean,
): ValueMap<Value> {
  const entries = Object.entries(map);
  const kept = entries.filter(([name, value]) => keep(value, name));
  return kept.length === entries.length ? map : Object.fromEntries(kept);
}
