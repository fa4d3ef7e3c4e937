import { isRecord, type UnknownRecord } from '../../base/is-record.ts';

// Tools to repair JSON of which nothing is known yet. Nothing is changed in place, and what
// was right comes back as the same object: "nothing to repair" is a comparison.

export function isText(value: unknown): value is string {
  return typeof value === 'string';
}

export function isFilledText(value: unknown): value is string {
  return isText(value) && value !== '';
}

/** The finite number that a value is or, as a text, spells. */
export function readNumber(value: unknown): number | undefined {
  const number = isText(value) && value.trim() !== '' ? Number(value) : value;
  return typeof number === 'number' && Number.isFinite(number) ? number : undefined;
}

// Each gives back a value of its kind and nothing for any other.
export const asText = (value: unknown) => (isText(value) ? value : undefined);
export const asBoolean = (value: unknown) => (typeof value === 'boolean' ? value : undefined);
export const asRecord = (value: unknown) => (isRecord(value) ? value : undefined);
export const asList = (value: unknown): readonly unknown[] | undefined =>
  Array.isArray(value) ? value : undefined;
export const asRecords = (value: unknown) =>
  Array.isArray(value) ? keepRecords(value) : undefined;

/** The records of a list that pass; none when it is no list. */
export function keepRecords(
  list: unknown,
  isRight: (record: UnknownRecord) => boolean = () => true,
): readonly UnknownRecord[] {
  return keepItems(list, (item): item is UnknownRecord => isRecord(item) && isRight(item));
}

export function keepItems<T>(list: unknown, isRight: (item: unknown) => item is T): readonly T[] {
  const items = asList(list) ?? [];
  return items.every(isRight) ? items : items.filter(isRight);
}

/** Sets these fields; `undefined` removes one. */
export function withFields(record: UnknownRecord, fields: UnknownRecord): UnknownRecord {
  let changed: Record<string, unknown> | undefined;
  for (const field in fields) {
    if (fields[field] === record[field]) continue;
    changed ??= { ...record };
    if (fields[field] === undefined) delete changed[field];
    else changed[field] = fields[field];
  }
  return changed ?? record;
}
