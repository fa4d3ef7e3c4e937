import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';

/** Where the action stands that is edited in its place. */
export interface StoredActionPlace {
  readonly ownerId: string;
  readonly eventId: string;
  readonly actionId: string;
}

// Outside the panel, so that other widgets and tabs can be looked at while the dialog is open.
const store = createStore<{ readonly place?: StoredActionPlace }>(() => ({}));

export const useStoredAction = (): StoredActionPlace | undefined =>
  useStore(store, ({ place }) => place);

export function openStoredAction(place: StoredActionPlace): void {
  store.setState({ place });
}

export function closeStoredAction(): void {
  store.setState({ place: undefined });
}
