import type { RaisedEvent } from '../../../model/object-ids/raised-event.ts';
import type { BuildContext } from '../build-context.ts';
import type { ActionTarget } from './action-targets.ts';

/** The callback that an action is a part of. */
export interface ActionContext {
  readonly build: BuildContext;
  /** The name of its screen or the symbol of its component; `globalScopeName` for global timers. */
  readonly scope: string;
  /** What an action without a target means. Global timers have nothing of the kind. */
  readonly self?: ActionTarget;
  /** Absent in timers. */
  readonly event?: RaisedEvent;
  /** Numbers the animations, whose variables stand in one function. */
  readonly nextAnimation: () => number;
}

export const globalScopeName = '<global>';
