import { useEffect, useState } from 'react';
import { useShallow } from 'zustand/shallow';
import type { PageCache } from './page-cache.ts';

/**
 * What a cache holds for these names, updated as answers arrive. A name without a key is left out.
 * All are asked for again when `occasion` changes; the old values stay until then.
 */
export function useLoaded<T>(
  cache: PageCache<T>,
  names: readonly string[],
  keyOf: (name: string) => string | undefined,
  occasion?: unknown,
): ReadonlyMap<string, T> {
  const keys = useSame(withValues(names, keyOf));
  const [answers, setAnswers] = useState<ReadonlyMap<string, T | undefined>>(new Map());
  useEffect(() => {
    let isWanted = true;
    for (const key of new Set(keys.values())) {
      void cache.load(key).then((answer) => {
        if (isWanted) setAnswers((others) => new Map(others).set(key, answer));
      });
    }
    return () => {
      isWanted = false;
    };
  }, [cache, keys, occasion]);
  const known = (key = '') => (answers.has(key) ? answers.get(key) : cache.peek(key));
  return useSame(withValues([...keys.keys()], (name) => known(keys.get(name))));
}

/** Gives back the earlier list, record or map as long as the new one holds the same. */
export function useSame<T>(value: T): T {
  return useShallow((next: T) => next)(value);
}

function withValues<T>(
  names: readonly string[],
  valueOf: (name: string) => T | undefined,
): ReadonlyMap<string, T> {
  const values = new Map<string, T>();
  for (const name of names) {
    const value = valueOf(name);
    if (value !== undefined) values.set(name, value);
  }
  return values;
}
