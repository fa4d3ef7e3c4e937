// Draws Chinese on systems without a font for it.
import '@fontsource-variable/noto-sans-sc';

// What the first picture of the page does without. Who needs it takes it from `restOfPage` or the
// shell's store, and never imports it, or it would load with the first picture again. So would a
// dialog, and whatever opens one.
export { BuildCover } from './dialogs/build/build-cover.tsx';
export { FileDialog } from './host-dialogs/file-dialog.tsx';
export { MessageBox } from './host-dialogs/message-box.tsx';
export { chooseLanguage } from './language-select-dialog.tsx';
export { requestClose } from './project-actions/leaving.ts';
export {
  openLaunchFile,
  openProjectAction,
  openProjectFromPathAction,
} from './project-actions/opening.ts';
export { SaveTroubleBar } from './project-actions/save-trouble-bar.tsx';
export { openExamples, openWizard } from './project-actions/start-project.ts';
export { ProjectPage } from './project-page.tsx';
export { ApplicationMenu } from './title-bar/application-menu.tsx';
