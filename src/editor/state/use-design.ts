import { useSyncExternalStore } from 'react';
import { designStore } from './design-store.ts';
import type { DesignState } from './design-state.ts';

/**
 * Draws the component again when the selected value is another one. A selector that builds a new
 * list or record each time belongs into `useShallow`.
 */
export function useDesign<Selected>(selector: (state: DesignState) => Selected): Selected {
  const select = () => selector(designStore.getState());
  return useSyncExternalStore(designStore.subscribe, select, select);
}
