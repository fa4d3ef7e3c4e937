import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { designStore } from '../state/design-store.ts';
import { useDesign } from '../state/use-design.ts';

/** Where the action stands that is edited in its place. */
export interface StoredActionPlace {
  readonly ownerId: string;
  readonly eventId: string;
  readonly actionId: string;
}

// Outside the panel, so that other widgets and tabs can be looked at while the dialog is open.
const store = createStore<{
  readonly place?: StoredActionPlace;
  /** Copies of a project have the same ids, so the place could stand in another one. */
  readonly switchToken?: number;
}>(() => ({}));

export function useStoredAction(): StoredActionPlace | undefined {
  const present = useDesign((state) => state.projectSwitchToken);
  return useStore(store, ({ place, switchToken }) => (switchToken === present ? place : undefined));
}

export function openStoredAction(place: StoredActionPlace): void {
  store.setState({ place, switchToken: designStore.getState().projectSwitchToken });
}

export function closeStoredAction(): void {
  store.setState({ place: undefined });
}
