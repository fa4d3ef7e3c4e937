import { patchFields } from '../../base/change-fields.ts';
import type { DesignState } from './design-state.ts';

/** Sets these fields. The same state when each has its value already. */
export function withFields(state: DesignState, fields: Partial<DesignState>): DesignState {
  return patchFields(state, fields);
}
