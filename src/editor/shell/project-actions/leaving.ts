import { commitFocusedField } from '../../controls/text-entry.ts';
import { design, designStore } from '../../state/design-store.ts';
import { writeCodeDrafts } from '../auto-save/code-drafts.ts';
import {
  discardRecoverySnapshot,
  scheduleRecoverySnapshot,
} from '../auto-save/recovery-snapshot.ts';
import { host } from '../../state/ask-host.ts';
import { hasUnsavedWork } from '../../state/unsaved-work.ts';
import { shellStore } from '../shell-store.ts';
import { saveProjectAction } from './saving.ts';

/** Runs what replaces the open project, once nothing of it can be lost. */
export function switchProject(action: () => unknown): void {
  commitFocusedField();
  design.requestProjectSwitch(action);
}

export function requestClose(): void {
  commitFocusedField();
  if (hasUnsavedWork(designStore.getState())) shellStore.setState({ isCloseAsked: true });
  else host().forceCloseWindow();
}

/** Saves, then leaves. The question stays while there is still something to decide about. */
export async function saveAndLeave(leave: () => unknown): Promise<void> {
  design.confirmActionDialog();
  if ((await saveProjectAction()) && !hasUnsavedWork(designStore.getState())) leave();
}

export function closeWindow(): void {
  shellStore.setState({ isCloseAsked: false });
  host().forceCloseWindow();
}

export async function discardAndCloseWindow(): Promise<void> {
  await discardRecoverySnapshot();
  // Nobody is to keep or to miss what the user has given up.
  design.markProjectSaved();
  closeWindow();
}

/** Runs the action that has waited for the decision. */
export function runHeldSwitch(): unknown {
  const action = designStore.getState().unsavedSwitchAction;
  design.clearUnsavedSwitchAction();
  return action?.();
}

export async function discardAndSwitch(): Promise<void> {
  await discardRecoverySnapshot();
  await runHeldSwitch();
  // The user may have closed the dialog that was to bring another project. The edits are still here.
  if (designStore.getState().isProjectDirty) scheduleRecoverySnapshot();
  writeCodeDrafts();
}
