import type { DesignState } from './design-state.ts';

/** What an action returns that also tells its caller something. */
export interface Answered<Answer> {
  readonly state: DesignState;
  readonly answer: Answer;
}

export type ActionResult = DesignState | Answered<unknown>;

/** From state to state. It touches no store, so a batch or a trial run can call it as well. */
export type Action<Args extends readonly unknown[] = never[]> = (
  state: DesignState,
  ...args: Args
) => ActionResult;

/** The action as panels call it: the store brings the state. */
export type Bound<Act> = Act extends (state: DesignState, ...args: infer Args) => infer Result
  ? (...args: Args) => Result extends Answered<infer Answer> ? Answer : void
  : never;

export type BoundActions<Actions> = { readonly [Name in keyof Actions]: Bound<Actions[Name]> };

export function isAnswered(result: ActionResult): result is Answered<unknown> {
  return 'answer' in result;
}
