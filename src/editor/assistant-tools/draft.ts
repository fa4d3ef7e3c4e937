import type { Action, BoundActions } from '../state/action.ts';
import { isAnswered } from '../state/action.ts';
import { actions } from '../state/actions.ts';
import type { DesignState } from '../state/design-state.ts';
import { followUps } from '../state/follow-ups.ts';
import { bindActions } from '../state/store.ts';

/**
 * The design as a tool works on it. Nobody else sees it until the call has succeeded; thrown away,
 * it has never been.
 */
export class Draft {
  #state: DesignState;
  /** The editor's own actions, on this draft. */
  readonly design: BoundActions<typeof actions>;

  constructor(state: DesignState) {
    this.#state = state;
    this.design = bindActions(this, actions);
  }

  getState(): DesignState {
    return this.#state;
  }

  run<Args extends unknown[]>(action: Action<Args>, ...args: Args): unknown {
    const previous = this.#state;
    const result = action(previous, ...args);
    const next = isAnswered(result) ? result.state : result;
    if (next !== previous) {
      this.#state = followUps.reduce((state, followUp) => followUp(previous, state), next);
    }
    return isAnswered(result) ? result.answer : undefined;
  }

  /** Tries something out. When it throws, what it did is gone. */
  attempt<Result>(edit: () => Result): Result {
    const before = this.#state;
    try {
      return edit();
    } catch (error) {
      this.#state = before;
      throw error;
    }
  }

  /** Does something and takes it back. */
  rehearse<Result>(edit: () => Result): Result {
    const before = this.#state;
    try {
      return edit();
    } finally {
      this.#state = before;
    }
  }
}
