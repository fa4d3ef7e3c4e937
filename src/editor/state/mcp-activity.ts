import { createStore } from 'zustand/vanilla';
import { nowMs } from '../../base/clock.ts';

export interface McpActivity {
  /** When an AI client last changed the design. None again once that is a while ago. */
  readonly lastMutationAt?: number;
}

// Long enough to bridge the time in which a model thinks about its next step.
const shownMs = 6000;

export const mcpActivityStore = createStore<McpActivity>(() => ({}));

let rest: ReturnType<typeof setTimeout>;

/** An AI client is about to change the design. */
export function markMutation(): void {
  mcpActivityStore.setState({ lastMutationAt: nowMs() });
  clearTimeout(rest);
  rest = setTimeout(() => mcpActivityStore.setState({ lastMutationAt: undefined }), shownMs);
}
