import { lazy, Suspense, useEffect, useLayoutEffect } from 'react';
import { followAssistant } from '../assistant-tools/follow-assistant.ts';
import { McpEntryButton } from '../mcp/mcp-entry-button.tsx';
import { ExampleProjectsDialog } from '../projects/example-projects-dialog.tsx';
import { NewProjectWizard } from '../projects/new-project-wizard.tsx';
import { WelcomePage } from '../projects/welcome-page.tsx';
import { useDesign } from '../state/use-design.ts';
import { AppDialogs } from './app-dialogs.tsx';
import { CrashRecoveryBanner } from './auto-save/crash-recovery-banner.tsx';
import { LanguageSelectDialog } from './auto-save/language-select-dialog.tsx';
import { HostDialogs } from './host-dialogs/host-dialogs.tsx';
import { followHost } from './host-events.ts';
import { reportPageErrors } from './page-errors.ts';
import { openProjectAction, openProjectFromPathAction } from './project-actions/opening.ts';
import { SaveTroubleBar } from './project-actions/save-trouble-bar.tsx';
import { useGlobalShortcuts } from './shortcuts/use-global-shortcuts.ts';
import { AppTitleBar } from './title-bar/app-title-bar.tsx';

// The first picture does without it.
const loadProjectPage = async () => {
  const { ProjectPage } = await import('./project-page.tsx');
  return { default: ProjectPage };
};
const ProjectPage = lazy(loadProjectPage);

/** The whole page. */
export function EditorApp() {
  const theme = useDesign((state) => state.theme);
  const projectOpened = useDesign((state) => state.projectOpened);
  useLayoutEffect(() => {
    document.documentElement.dataset.theme = theme;
  }, [theme]);
  useEffect(reportPageErrors, []);
  useEffect(followHost, []);
  useEffect(followAssistant, []);
  useEffect(() => void requestIdleCallback(loadProjectPage), []);
  useGlobalShortcuts();
  return (
    <>
      {/* All of it starts anew when a project is opened or closed. */}
      <div key={String(projectOpened)} className="app">
        <AppTitleBar />
        <SaveTroubleBar />
        <CrashRecoveryBanner />
        <Suspense>
          {projectOpened ? (
            <ProjectPage />
          ) : (
            <WelcomePage onBrowse={openProjectAction} onOpenRecent={openProjectFromPathAction}>
              <McpEntryButton variant="card" />
            </WelcomePage>
          )}
        </Suspense>
        <NewProjectWizard />
        <ExampleProjectsDialog />
        <AppDialogs />
        <LanguageSelectDialog />
      </div>
      <HostDialogs />
    </>
  );
}
