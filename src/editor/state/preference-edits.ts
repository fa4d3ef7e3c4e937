import type { DesignState, Preferences } from './design-state.ts';
import { withOutgoing } from './outbox.ts';
import { preferenceKeys } from './preferences.ts';

/** Sets a preference and keeps it for the next start of the page. */
export function withPreference<Name extends keyof Preferences>(
  state: DesignState,
  name: Name,
  value: Preferences[Name],
): DesignState {
  return withOutgoing(
    { ...state, [name]: value },
    {
      to: 'storage',
      key: preferenceKeys[name],
      value: typeof value === 'object' ? JSON.stringify(value) : String(value),
    },
  );
}
