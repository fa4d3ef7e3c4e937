import { useState } from 'react';

const kept = new Map<string, unknown>();

/**
 * State that a window or panel has again when it comes back to the page. Without a name it begins
 * anew.
 */
export function useKeptState<Value>(name: string | undefined, initial: Value) {
  const [value, setValue] = useState(() =>
    name !== undefined && kept.has(name) ? (kept.get(name) as Value) : initial,
  );
  const keep = (next: Value) => {
    if (name !== undefined) kept.set(name, next);
    setValue(next);
  };
  return [value, keep] as const;
}
