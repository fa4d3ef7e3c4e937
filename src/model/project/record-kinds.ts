import { newId } from '../../base/ids.ts';
import { isRecord, type UnknownRecord } from '../../base/is-record.ts';
import { mapSame } from '../../base/lists.ts';
import { readNumber } from './repair-fields.ts';

// Descriptions of what project files hold. Each stored record is described once: its type is made
// from the description, and so is its repair.

/**
 * Reads a stored value: gives back the value itself when it is right, else the nearest right one,
 * or nothing when there is none.
 */
export interface Kind<T> {
  (value: unknown, log: DamageLog): T | undefined;
  /** The JavaScript type that makes a value right, so that most values need no call. */
  readonly plainType?: 'string' | 'number' | 'boolean';
  /** A record in which the value is wrong goes. */
  readonly isDecisive?: true;
}

/** Counts the values that had to be changed or dropped. What older files lack is no damage. */
export interface DamageLog {
  count: number;
}

/** A field that every record has once it was read. */
export interface RequiredField<T> {
  readonly kind: Kind<T>;
  /** Gives nothing where the record is of no use without the field: it goes. */
  readonly whenMissing: () => T | undefined;
}

export function required<T>(kind: Kind<T>, whenMissing: T | (() => T)): RequiredField<T> {
  const isMaker = (value: T | (() => T)): value is () => T => typeof value === 'function';
  return { kind, whenMissing: isMaker(whenMissing) ? whenMissing : () => whenMissing };
}

export const essential = <T>(kind: Kind<T>): RequiredField<T> => ({
  kind,
  whenMissing: () => undefined,
});

export const text: Kind<string> = Object.assign(
  (value: unknown, log: DamageLog) => {
    if (typeof value === 'string') return value;
    log.count++;
    return typeof value === 'number' || typeof value === 'boolean' ? String(value) : undefined;
  },
  { plainType: 'string' } as const,
);

export const number: Kind<number> = Object.assign(
  (value: unknown, log: DamageLog) => {
    if (Number.isFinite(value)) return value as number;
    log.count++;
    return readNumber(value);
  },
  { plainType: 'number' } as const,
);

export const yesNo: Kind<boolean> = Object.assign(
  (value: unknown, log: DamageLog) => {
    if (typeof value === 'boolean') return value;
    log.count++;
    return undefined;
  },
  { plainType: 'boolean' } as const,
);

export const textOrNumber: Kind<string | number> = (value, log) =>
  typeof value === 'string' ? value : number(value, log);

export const plainValue: Kind<string | number | boolean> = (value, log) =>
  typeof value === 'boolean' ? value : textOrNumber(value, log);

/** For what would mean something else if it were left out. */
export const decisive = <T>(kind: Kind<T>): Kind<T> =>
  Object.assign((value: unknown, log: DamageLog) => kind(value, log), {
    isDecisive: true,
  } as const);

export function oneOf<const T extends string | number>(...choices: readonly T[]): Kind<T> {
  return (value, log) => {
    if (choices.includes(value as T)) return value as T;
    log.count++;
    return undefined;
  };
}

/** `gap` takes the place of a wrong entry where others are known by their position. */
export function listOf<T>(entry: Kind<T>, gap?: T): Kind<readonly T[]> {
  const { plainType } = entry;
  return (value, log) => {
    if (!Array.isArray(value)) {
      log.count++;
      return undefined;
    }
    let repaired: T[] | undefined;
    for (let index = 0; index < value.length; index++) {
      const stored = value[index];
      const read = isPlainly(plainType, stored) ? stored : (entry(stored, log) ?? gap);
      if (!repaired && read === stored && read !== undefined) continue;
      repaired ??= value.slice(0, index);
      if (read !== undefined) repaired.push(read);
    }
    return repaired ?? value;
  };
}

/**
 * For records that are found by their id. A copy that was made in the file itself, or by a merge,
 * gets an id of its own: otherwise the editor would change and delete both at once.
 */
export function listById<T extends { readonly id: string }>(entry: Kind<T>): Kind<readonly T[]> {
  const read = listOf(entry);
  return (value, log) => {
    const list = read(value, log);
    if (!list || list.length < 2) return list;
    const taken = new Set<string>();
    return mapSame(list, (item) => {
      const isCopy = taken.has(item.id);
      taken.add(item.id);
      return isCopy ? { ...item, id: newId() } : item;
    });
  };
}

/** A record whose keys come from the user, or from other records. */
export function mapOf<T>(entry: Kind<T>): Kind<Readonly<Record<string, T>>> {
  const { plainType } = entry;
  return (value, log) => {
    if (!isRecord(value)) {
      log.count++;
      return undefined;
    }
    let repaired: UnknownRecord | undefined;
    for (const key in value) {
      const stored = value[key];
      if (isPlainly(plainType, stored)) continue;
      const read = stored === undefined ? undefined : entry(stored, log);
      if (read === undefined || read !== stored) {
        repaired = setField(repaired ?? { ...value }, key, read);
      }
    }
    return (repaired ?? value) as Readonly<Record<string, T>>;
  };
}

type Field = Kind<unknown> | RequiredField<unknown>;
export type Fields = Readonly<Record<string, Field>>;

/** What a kind gives. */
export type ValueOf<F> = F extends Kind<infer T> | RequiredField<infer T> ? T : never;

export type RecordOf<F extends Fields> = Flat<
  {
    readonly [Name in keyof F as F[Name] extends Kind<unknown> ? never : Name]: ValueOf<F[Name]>;
  } & {
    readonly [Name in keyof F as F[Name] extends Kind<unknown> ? Name : never]?: ValueOf<F[Name]>;
  }
>;

type Flat<T> = { [Name in keyof T]: T[Name] };

/** Fields that nobody described stay as they are: a newer version may know them. */
export function record<const F extends Fields>(fields: F): Kind<RecordOf<F>> {
  return recordReader(fields) as Kind<RecordOf<F>>;
}

type FieldsByType = Readonly<Record<string, Fields>>;

export type VariantOf<F extends Fields, V extends FieldsByType> = {
  [Type in keyof V]: Flat<{ readonly type: Type } & RecordOf<F & V[Type]>>;
}[keyof V];

/** Records whose `type` tells which fields they have. One of an unknown type stays. */
export function variants<const F extends Fields, const V extends FieldsByType>(
  common: F,
  fieldsByType: V,
): Kind<VariantOf<F, V>> {
  const type = essential(text);
  const readers = new Map<unknown, Kind<UnknownRecord>>(
    Object.entries(fieldsByType).map(([name, fields]) => [
      name,
      recordReader({ ...common, ...fields, type }),
    ]),
  );
  const readUnknown = recordReader({ ...common, type });
  return (value, log) => {
    const read = (isRecord(value) && readers.get(value.type)) || readUnknown;
    return read(value, log) as VariantOf<F, V> | undefined;
  };
}

/** A record with nothing but its required fields. */
export function newRecord<T>(kind: Kind<T>): T {
  return kind({}, { count: 0 }) as T;
}

interface FieldReader {
  readonly name: string;
  readonly read: Kind<unknown>;
  readonly plainType: Kind<unknown>['plainType'];
  readonly required: 0 | 1;
}

/** Runs for every record of a project that is opened: what is right has to cost next to nothing. */
function recordReader(fields: Fields): Kind<UnknownRecord> {
  const readers = new Map<string, FieldReader>();
  const requiredFields: MissingField[] = [];
  for (const [name, field] of Object.entries(fields)) {
    const isRequired = 'kind' in field;
    const read = isRequired ? field.kind : field;
    readers.set(name, { name, read, plainType: read.plainType, required: isRequired ? 1 : 0 });
    if (isRequired) requiredFields.push([name, field.whenMissing]);
  }
  // Most records have the same fields in the same order as the one before: nothing to look up.
  const latest: FieldReader[] = [];

  return (value, log) => {
    if (!isRecord(value)) {
      log.count++;
      return undefined;
    }
    let repaired: UnknownRecord | undefined;
    let position = 0;
    let missing = requiredFields.length;
    for (const name in value) {
      const stored = value[name];
      let field = latest[position];
      if (field?.name !== name) {
        field = readers.get(name);
        if (!field) continue;
        latest[position] = field;
      }
      position++;
      if (isPlainly(field.plainType, stored)) {
        missing -= field.required;
      } else if (stored !== undefined) {
        const read = field.read(stored, log);
        if (read === undefined && field.read.isDecisive) return undefined;
        if (read !== undefined) missing -= field.required;
        if (read !== stored) repaired = setField(repaired ?? { ...value }, name, read);
      }
    }
    const right = repaired ?? value;
    return missing === 0 ? right : withMissingFields(right, requiredFields, log);
  };
}

type MissingField = readonly [name: string, whenMissing: RequiredField<unknown>['whenMissing']];

/** Nothing where the record is of no use without a field that it lacks. */
function withMissingFields(
  record: UnknownRecord,
  requiredFields: readonly MissingField[],
  log: DamageLog,
): UnknownRecord | undefined {
  const completed: Record<string, unknown> = { ...record };
  for (const [name, whenMissing] of requiredFields) {
    if (completed[name] !== undefined) continue;
    const value = whenMissing();
    if (value === undefined) {
      log.count++;
      return undefined;
    }
    completed[name] = value;
  }
  return completed;
}

/** JSON can hold numbers that are too large to be any. */
function isPlainly(plainType: string | undefined, value: unknown): boolean {
  if (typeof value === 'string') return plainType === 'string';
  if (typeof value === 'number') return plainType === 'number' && value - value === 0;
  return typeof value === 'boolean' && plainType === 'boolean';
}

/** Changes a record that nobody else has yet. */
function setField(record: UnknownRecord, name: string, value: unknown): UnknownRecord {
  const changing = record as Record<string, unknown>;
  if (value === undefined) delete changing[name];
  else changing[name] = value;
  return changing;
}
