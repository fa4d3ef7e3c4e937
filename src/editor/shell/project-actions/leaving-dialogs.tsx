import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import { shellStore, useShell } from '../shell-store.ts';
import {
  closeWindow,
  discardAndCloseWindow,
  discardAndSwitch,
  runHeldSwitch,
  saveAndLeave,
} from './leaving.ts';
import { UnsavedChangesDialog } from './unsaved-changes-dialog.tsx';

/** What is asked before unsaved changes could get lost. Closing the window comes first. */
export function LeavingDialogs() {
  const isCloseAsked = useShell((state) => state.isCloseAsked);
  const isSwitchAsked = useDesign((state) => state.unsavedSwitchAction !== null);
  if (isCloseAsked) {
    return (
      <UnsavedChangesDialog
        key="close"
        isExiting
        onCancel={() => shellStore.setState({ isCloseAsked: false })}
        onDiscard={() => void discardAndCloseWindow()}
        onSave={() => saveAndLeave(closeWindow)}
      />
    );
  }
  if (isSwitchAsked) {
    return (
      <UnsavedChangesDialog
        key="switch"
        isExiting={false}
        onCancel={design.clearUnsavedSwitchAction}
        onDiscard={() => void discardAndSwitch()}
        onSave={() => saveAndLeave(runHeldSwitch)}
      />
    );
  }
  return null;
}
