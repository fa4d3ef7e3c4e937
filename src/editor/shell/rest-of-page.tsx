// Draws Chinese on systems without a font for it.
import '@fontsource-variable/noto-sans-sc';
import { ExampleProjectsDialog } from '../projects/example-projects-dialog.tsx';
import { NewProjectWizard } from '../projects/new-project-wizard.tsx';
import { AppDialogs } from './app-dialogs.tsx';
import { LanguageSelectDialog } from './auto-save/language-select-dialog.tsx';

// What the first picture of the page does without. Who needs it finds it in the shell's store,
// and never imports it, or it would load with the first picture again.
export { AppWizardImportDialog } from './dialogs/app-wizard/app-wizard-import-dialog.tsx';
export { FileDialog } from './host-dialogs/file-dialog.tsx';
export { MessageBox } from './host-dialogs/message-box.tsx';
export { ProjectPage } from './project-page.tsx';
export { ApplicationMenu } from './title-bar/application-menu.tsx';

/** What opens over the page, whether a project is open or not. */
export function EditorWindows() {
  return (
    <>
      <NewProjectWizard />
      <ExampleProjectsDialog />
      <AppDialogs />
      <LanguageSelectDialog />
    </>
  );
}
