import { createStore, type StoreApi } from 'zustand/vanilla';
import { type Action, type BoundActions, isAnswered } from './action.ts';
import type { DesignState } from './design-state.ts';
import type { Outbox } from './outbox.ts';

export interface DesignStore {
  readonly getState: () => DesignState;
  readonly subscribe: StoreApi<DesignState>['subscribe'];
  /** Runs one action, publishes the new state once, then sends its outbox; gives its answer. */
  run<Args extends unknown[]>(action: Action<Args>, ...args: Args): unknown;
}

/** What follows from a change, inside the same update. */
export type FollowUp = (previous: DesignState, next: DesignState) => DesignState;

export interface StoreOptions {
  readonly initial: DesignState;
  readonly followUps: readonly FollowUp[];
  readonly send: (outbox: Outbox) => void;
}

export function createDesignStore({ initial, followUps, send }: StoreOptions): DesignStore {
  const store = createStore<DesignState>(() => initial);
  return {
    getState: store.getState,
    subscribe: store.subscribe,
    run(action, ...args) {
      const previous = store.getState();
      const result = action(previous, ...args);
      const next = isAnswered(result) ? result.state : result;
      if (next !== previous) {
        const settled = followUps.reduce((state, followUp) => followUp(previous, state), next);
        const { outbox } = settled;
        store.setState({ ...settled, outbox: [] }, true);
        if (outbox.length > 0) send(outbox);
      }
      return isAnswered(result) ? result.answer : undefined;
    },
  };
}

/** Makes `moveWidget(state, id, x, y)` into `moveWidget(id, x, y)`. */
export function bindActions<Actions extends Readonly<Record<string, Action>>>(
  store: Pick<DesignStore, 'run'>,
  actions: Actions,
): BoundActions<Actions> {
  const bound = Object.entries(actions).map(([name, action]) => [
    name,
    (...args: never[]) => store.run(action, ...args),
  ]);
  return Object.fromEntries(bound) as BoundActions<Actions>;
}
