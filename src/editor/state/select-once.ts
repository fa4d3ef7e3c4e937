import { shallow } from 'zustand/shallow';
import type { DesignState } from './design-state.ts';

/**
 * A selector that works once for all who ask, and gives back the same record as long as it holds
 * the same. After every click thousands of widgets ask.
 */
export function selectOnce<T extends object>(
  select: (state: DesignState) => T,
): (state: DesignState) => T {
  let latest: { readonly state: DesignState; readonly selected: T } | undefined;
  return (state) => {
    if (latest?.state === state) return latest.selected;
    const next = select(state);
    const selected = latest && shallow(latest.selected, next) ? latest.selected : next;
    latest = { state, selected };
    return selected;
  };
}
