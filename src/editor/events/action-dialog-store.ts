import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { ActionDialogState } from '../../model/events/action-dialog.ts';
import { designStore } from '../state/design-store.ts';
import { useDesign } from '../state/use-design.ts';

/** Where an action that is edited stands. */
export interface StoredActionPlace {
  readonly ownerId: string;
  readonly eventId: string;
  readonly actionId: string;
}

interface ActionDialogSlot {
  readonly dialog?: ActionDialogState;
  readonly storedAction?: StoredActionPlace;
  /** Tells this dialog from the one before. */
  readonly opening: number;
  readonly project?: string;
}

// Outside the panel, so that other widgets and tabs can be looked at while a dialog is open.
const store = createStore<ActionDialogSlot>(() => ({ opening: 0 }));

export function useActionDialog(): Pick<ActionDialogSlot, 'dialog' | 'opening'> {
  const { dialog, opening, project } = useStore(store);
  const openProject = useDesign(({ kzProject }) => kzProject?.projectInfo.createdAt);
  return { dialog: project === openProject ? dialog : undefined, opening };
}

export function openActionDialog(dialog: ActionDialogState): void {
  const project = designStore.getState().kzProject?.projectInfo.createdAt;
  store.setState(({ opening }) => ({ dialog, project, opening: opening + 1 }));
}

export function changeActionDialog(change: (dialog: ActionDialogState) => ActionDialogState): void {
  store.setState(({ dialog }) => ({ dialog: dialog && change(dialog) }));
}

export function closeActionDialog(): void {
  store.setState({ dialog: undefined });
}

export const useStoredAction = (): StoredActionPlace | undefined =>
  useStore(store, ({ storedAction }) => storedAction);

export function openStoredAction(storedAction: StoredActionPlace): void {
  store.setState({ storedAction });
}

export function closeStoredAction(): void {
  store.setState({ storedAction: undefined });
}
