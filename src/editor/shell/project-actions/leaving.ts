import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { confirmPickers } from '../../controls/draft-window.tsx';
import { askUser, isAsked } from '../../controls/open-dialog.tsx';
import { commitFocusedField } from '../../controls/text-entry.ts';
import { host } from '../../state/ask-host.ts';
import type { DesignState } from '../../state/design-state.ts';
import { design, designStore } from '../../state/design-store.ts';
import { hasUnsavedWork, workFields } from '../../state/unsaved-work.ts';
import { writeCodeDrafts } from '../auto-save/code-drafts.ts';
import {
  discardRecoverySnapshot,
  scheduleRecoverySnapshot,
} from '../auto-save/recovery-snapshot.ts';
import {
  UnsavedBeforeClosing,
  UnsavedBeforeSwitch,
} from '../dialogs/project/unsaved-changes-dialog.tsx';
import { saveProjectAction } from './saving.ts';

/** Runs what replaces the open project, once nothing of it can be lost. */
export function switchProject(action: () => unknown): void {
  commitFocusedField();
  if (hasUnsavedWork(designStore.getState())) void switchAfterAsking(action);
  else action();
}

/** Runs what the user agreed to in the state before. Edits made since then are asked about first. */
export function finishSwitch(before: DesignState, action: () => unknown): void {
  commitFocusedField();
  if (hasEditsSince(before)) switchProject(action);
  else action();
}

function hasEditsSince(before: DesignState): boolean {
  const state = designStore.getState();
  const isSame = workFields.every((field) => state[field] === before[field]);
  return !isSame && hasUnsavedWork(state);
}

/**
 * What runs once the user has decided: of several that wait for it, such as files opened from
 * outside, the last one.
 */
let lastSwitch: () => unknown;

async function switchAfterAsking(action: () => unknown): Promise<void> {
  lastSwitch = action;
  const decision = await askUser(UnsavedBeforeSwitch, { onSave: saveAll });
  if (decision === 'saved') await lastSwitch();
  if (decision !== 'discarded') return;
  await discardEdits();
  await lastSwitch();
  // The user may have closed the dialog that was to bring another project. The edits are still here.
  if (designStore.getState().isProjectDirty) scheduleRecoverySnapshot();
  writeCodeDrafts();
}

export async function requestClose(): Promise<void> {
  commitFocusedField();
  if (hasUnsavedWork(designStore.getState())) {
    const decision = await askUser(UnsavedBeforeClosing, { onSave: saveAll });
    if (!decision) return;
    if (decision === 'discarded') {
      await discardEdits();
      // Nobody is to keep or to miss what the user has given up.
      design.markProjectSaved();
    }
  }
  host().forceCloseWindow();
}

/** Projects as they were when the user gave up their changes. They can stay open for a while. */
const discarded = new WeakSet<ProjectDocument>();

function discardEdits(): Promise<void> {
  const { kzProject } = designStore.getState();
  if (kzProject) discarded.add(kzProject);
  return discardRecoverySnapshot();
}

/**
 * Whether the user is being asked about the changes, or has given them up and made no others since.
 * Nothing but the user may save them then.
 */
export function mayBeDiscarded(): boolean {
  const { kzProject } = designStore.getState();
  const isGivenUp = kzProject !== null && discarded.has(kzProject);
  return isGivenUp || isAsked(UnsavedBeforeSwitch) || isAsked(UnsavedBeforeClosing);
}

/** Answers whether there is nothing left to decide about. */
async function saveAll(): Promise<boolean> {
  confirmDrafts();
  return (await saveProjectAction()) && !hasUnsavedWork(designStore.getState());
}

/** Presses OK wherever something was typed or chosen. */
function confirmDrafts(): void {
  confirmPickers();
  for (const { id } of designStore.getState().translationDrafts) design.confirmTranslation(id);
  design.applyTimerBatch();
  design.confirmActionDialog();
}
