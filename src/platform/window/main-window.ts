import type { AppLogService } from '../log/app-log-service.ts';
import type { HostBridge } from '../server/host-bridge.ts';
import type { PageServer } from '../server/page-server.ts';
import { type OpenShell, type ShellWindow, tooLate } from '../shell/shell.ts';
import type { System } from '../system/system.ts';
import { likelyWorkArea, mainWindowPlace, moveTo, splashPlace } from './window-places.ts';

type Addresses = Pick<PageServer, 'splashAddress' | 'newPageAddress'>;

export interface MainWindowContext {
  readonly openShell: OpenShell;
  /** Where the shell keeps its own files. */
  readonly dataDir: string;
  readonly server: Addresses;
  readonly bridge: HostBridge;
  readonly system: System;
  readonly appLog: Pick<AppLogService, 'writeSync'>;
  onGone(cause: 'closed' | 'crashed'): void;
}

const reloadPauseMs = 500;

/** Opens the one window of the application. It shows the splash page first. */
export async function openSplashWindow(context: MainWindowContext): Promise<ShellWindow> {
  const { openShell, dataDir, server, bridge, system, appLog, onGone } = context;
  const logCrash = (message: string) =>
    appLog.writeSync({ level: 'error', source: 'app', proc: 'main', message });

  const window: ShellWindow = await openShell({
    url: server.splashAddress,
    place: splashPlace(likelyWorkArea),
    dataDir,
    onCloseAsked: () => requestClose(window, bridge),
    onModeChanged: (mode) => bridge.emit('onMaximizedChanged', mode === 'maximised'),
    onLinkOpened: (address) => void system.openLink(address),
    onPageDied(reason, exitCode) {
      logCrash(`render-process-gone: reason=${reason} exitCode=${exitCode}`);
      // The page itself then offers the recovery copy of the project. The pause is for one that
      // dies at once, again and again.
      setTimeout(() => window.load(server.newPageAddress()).catch(tooLate), reloadPauseMs);
    },
    onGone(cause) {
      if (cause === 'crashed') logCrash('child-process-gone: type=browser reason=crashed');
      onGone(cause);
    },
  });
  await moveTo(window, splashPlace);
  return window;
}

/** Puts the editor in the place of the splash page. */
export async function openEditor(window: ShellWindow, server: Addresses): Promise<void> {
  await moveTo(window, mainWindowPlace);
  await window.load(server.newPageAddress()).catch(tooLate);
}

/** The page decides: it may have to ask about unsaved changes. */
export function requestClose(window: ShellWindow, bridge: HostBridge): void {
  if (bridge.hasPage) bridge.emit('onCloseRequested');
  else window.close().catch(tooLate);
}

export async function bringToFront(window: ShellWindow): Promise<void> {
  try {
    if ((await window.place()).mode === 'minimised') await window.setMode('normal');
    await window.focus();
  } catch {
    // Not every shell can. The user finds the window himself.
  }
}
