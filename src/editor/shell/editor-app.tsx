import { useEffect, useLayoutEffect } from 'react';
import { errorText } from '../../base/error-text.ts';
import { followAssistant } from '../assistant-tools/follow-assistant.ts';
import { OpenedDialogs } from '../controls/open-dialog.tsx';
import { McpEntryButton } from '../mcp/mcp-entry-button.tsx';
import { WelcomePage } from '../projects/welcome-page.tsx';
import { writeUiAppLog } from '../state/app-log.ts';
import { useDesign } from '../state/use-design.ts';
import { CrashRecoveryBanner } from './auto-save/crash-recovery-banner.tsx';
import { HostDialogs } from './host-dialogs/host-dialogs.tsx';
import { followHost } from './host-events.ts';
import { restOfPage, shellStore, useShell } from './shell-store.ts';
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
        {rest && <rest.SaveTroubleBar />}
        <CrashRecoveryBanner />
        {projectOpened ? (
          rest && <rest.ProjectPage />
        ) : (
          <WelcomePage
            onCreate={async () => (await restOfPage()).openWizard()}
            onExamples={async () => (await restOfPage()).openExamples()}
            onBrowse={async () => (await restOfPage()).openProjectAction()}
            onOpenRecent={async (path) => (await restOfPage()).openProjectFromPathAction(path)}
          >
            <McpEntryButton variant="card" />
          </WelcomePage>
        )}
        {rest && <rest.BuildCover />}
      </div>
      <OpenedDialogs />
      <HostDialogs />
    </>
  );
}

/** Soon enough that nobody waits for the first menu, wizard or project. */
async function loadRest(): Promise<void> {
  const rest = await restOfPage();
  shellStore.setState({ rest });
  await rest.chooseLanguage();
}

const longestWaitMs = 300;

/** Notes what nobody on the page has caught, until the returned function is called. */
function reportPageErrors(): () => void {
  const ending = new AbortController();
  window.addEventListener(
    'error',
    ({ message, error }) => {
      // The browser only puts off to the next frame what it couldn't measure in this one.
      if (message.startsWith('ResizeObserver loop')) return;
      writeUiAppLog(message, 'error', stackOf(error));
    },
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
