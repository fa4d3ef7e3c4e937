import { useEffect, useLayoutEffect } from 'react';
import { errorText } from '../../base/error-text.ts';
import { followAssistant } from '../assistant-tools/follow-assistant.ts';
import { McpEntryButton } from '../mcp/mcp-entry-button.tsx';
import { WelcomePage } from '../projects/welcome-page.tsx';
import { writeUiAppLog } from '../state/app-log.ts';
import { useDesign } from '../state/use-design.ts';
import { CrashRecoveryBanner } from './auto-save/crash-recovery-banner.tsx';
import { HostDialogs } from './host-dialogs/host-dialogs.tsx';
import { followHost } from './host-events.ts';
import { openProjectAction, openProjectFromPathAction } from './project-actions/opening.ts';
import { SaveTroubleBar } from './project-actions/save-trouble-bar.tsx';
import { shellStore, useShell } from './shell-store.ts';
import { AppTitleBar } from './title-bar/app-title-bar.tsx';
import './layout/layout.css';

export interface EditorAppProps {
  /** The page can be used from now on, not only be seen. */
  readonly onAlive?: () => void;
}

/** The whole page. */
export function EditorApp({ onAlive }: EditorAppProps) {
  const theme = useDesign((state) => state.theme);
  const projectOpened = useDesign((state) => state.projectOpened);
  const switchToken = useDesign((state) => state.projectSwitchToken);
  const rest = useShell((state) => state.rest);
  useLayoutEffect(() => {
    document.documentElement.dataset.theme = theme;
  }, [theme]);
  useEffect(() => onAlive?.(), [onAlive]);
  useEffect(reportPageErrors, []);
  useEffect(followHost, []);
  useEffect(followAssistant, []);
  useEffect(() => void requestIdleCallback(loadRest, { timeout: longestWaitMs }), []);
  return (
    <>
      {/* What was typed or ticked for one project must never reach another. */}
      <div key={switchToken} className="app">
        <AppTitleBar />
        <SaveTroubleBar />
        <CrashRecoveryBanner />
        {projectOpened ? (
          rest && <rest.ProjectPage />
        ) : (
          <WelcomePage onBrowse={openProjectAction} onOpenRecent={openProjectFromPathAction}>
            <McpEntryButton variant="card" />
          </WelcomePage>
        )}
        {rest && <rest.EditorWindows />}
      </div>
      {/* A conversion goes on while a project is opened or closed. */}
      {rest && <rest.AppWizardImportDialog />}
      <HostDialogs />
    </>
  );
}

/** Soon enough that nobody waits for the first menu, wizard or project. */
async function loadRest(): Promise<void> {
  shellStore.setState({ rest: await import('./rest-of-page.tsx') });
}

const longestWaitMs = 300;

/** Notes what nobody on the page has caught, until the returned function is called. */
function reportPageErrors(): () => void {
  const ending = new AbortController();
  window.addEventListener(
    'error',
    ({ message, error }) => writeUiAppLog(message, 'error', stackOf(error)),
    ending,
  );
  window.addEventListener(
    'unhandledrejection',
    ({ reason }) => writeUiAppLog(errorText(reason), 'error', stackOf(reason)),
    ending,
  );
  return () => ending.abort();
}

const stackOf = (error: unknown) => (error instanceof Error ? error.stack : undefined);
