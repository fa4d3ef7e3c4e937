import { useEffect, useLayoutEffect } from 'react';
import { NewProjectWizard } from '../projects/new-project-wizard.tsx';
import { WelcomePage } from '../projects/welcome-page.tsx';
import { PropertiesWindow } from '../properties/properties-dock.tsx';
import { useDesign } from '../state/use-design.ts';
import { DragArea } from '../structure/drag/drag-area.tsx';
import { AppDialogs } from './app-dialogs.tsx';
import { AutoSaveController } from './auto-save/auto-save-controller.tsx';
import { CrashRecoveryBanner } from './auto-save/crash-recovery-banner.tsx';
import { LanguageSelectDialog } from './auto-save/language-select-dialog.tsx';
import { HostDialogs } from './host-dialogs/host-dialogs.tsx';
import { followHost } from './host-events.ts';
import { PoppedOutPanel } from './layout/panel-places.tsx';
import { Workspace } from './layout/workspace.tsx';
import { reportPageErrors } from './page-errors.ts';
import { panels } from './panels.tsx';
import { useGlobalShortcuts } from './shortcuts/use-global-shortcuts.ts';
import { AppTitleBar } from './title-bar/app-title-bar.tsx';

/** The whole page. */
export function EditorApp() {
  const theme = useDesign((state) => state.theme);
  const projectOpened = useDesign((state) => state.projectOpened);
  useLayoutEffect(() => {
    document.documentElement.dataset.theme = theme;
  }, [theme]);
  useEffect(reportPageErrors, []);
  useEffect(followHost, []);
  useGlobalShortcuts();
  return (
    <>
      {/* All of it starts anew when a project is opened or closed. */}
      <div key={String(projectOpened)} className="app">
        <AppTitleBar />
        <CrashRecoveryBanner />
        {projectOpened ? <OpenProject /> : <WelcomePage />}
        <NewProjectWizard />
        <AppDialogs />
        <LanguageSelectDialog />
      </div>
      <HostDialogs />
    </>
  );
}

function OpenProject() {
  return (
    <DragArea>
      <AutoSaveController />
      <Workspace />
      {Object.entries(panels).map(([name, panel]) => (
        <PoppedOutPanel key={name} panel={panel} />
      ))}
      <PropertiesWindow />
    </DragArea>
  );
}
