import { designStore } from './design-store.ts';

/** Lets one undo step take back all that a function does to the design. */
export function asOneStep(edit: () => void): void {
  const { past } = designStore.getState();
  edit();
  designStore.run((state) => {
    const first = state.past.findIndex((step) => !past.includes(step));
    return first < 0 ? state : { ...state, past: state.past.slice(0, first + 1) };
  });
}
