import { isSameList } from './lists.ts';

/**
 * Keeps what a function makes of a record, which never changes, until one of its other arguments is
 * another one.
 */
export function oncePerRecord<Source extends object, Others extends readonly unknown[], Result>(
  make: (source: Source, ...others: Others) => Result,
): (source: Source, ...others: Others) => Result {
  const remember = rememberByRecord<Source, Result>();
  return (source, ...others) => remember(source, others, () => make(source, ...others));
}

/**
 * Keeps what was found about each record, as long as all else that it is `madeOf` stays the same.
 * That may hold lists, which count by what is in them.
 */
export function rememberByRecord<Source extends object, Result>(): (
  source: Source,
  madeOf: readonly unknown[],
  find: () => Result,
) => Result {
  const known = new WeakMap<Source, { readonly madeOf: readonly unknown[]; result: Result }>();
  return (source, madeOf, find) => {
    const last = known.get(source);
    if (last && isSameList(madeOf, last.madeOf, areSameLists)) return last.result;
    const result = find();
    known.set(source, { madeOf, result });
    return result;
  };
}

const areSameLists = (a: unknown, b: unknown): boolean =>
  Array.isArray(a) && Array.isArray(b) && isSameList<unknown>(a, b);
