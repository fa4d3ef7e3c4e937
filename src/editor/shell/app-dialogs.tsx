import { BuildDialogs } from './dialogs/build/build-dialogs.tsx';
import { HelpDialogs } from './dialogs/help/help-dialogs.tsx';
import { PreferencesDialog } from './dialogs/preferences/preferences-dialog.tsx';
import { ProjectDialogs } from './dialogs/project/project-dialogs.tsx';
import {
  ChangedCustomFileDialog,
  ChangedFileDialog,
} from './project-actions/changed-file-dialog.tsx';
import { LeavingDialogs } from './project-actions/leaving-dialogs.tsx';

/** What the menus and actions open over the page. */
export function AppDialogs() {
  return (
    <>
      <ProjectDialogs />
      <PreferencesDialog />
      <HelpDialogs />
      <BuildDialogs />
      <LeavingDialogs />
      <ChangedFileDialog />
      <ChangedCustomFileDialog />
    </>
  );
}
