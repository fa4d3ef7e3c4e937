/*
 * Starts the host process and holds what lives as long as it does. Whatever needs no window is
 * made at once. Then start goes on in a fixed order: claim the user data, open the log, serve the
 * page, show the splash window, build the services, open the editor. Some variables are filled
 * only on the way, so signals and second starts, which may come at any time, have to cope with
 * their being empty. The window's closing and the signals both end in quit.
 */
import { join } from 'node:path';
import type { UiLanguage } from '../bridge/app-operations.ts';
import { DllWorkerManager } from '../native/canvas/dll-worker-manager.ts';
import { startDllWorkerOnLaunch } from '../native/canvas/worker-start.ts';
import { workerStateLog } from '../native/canvas/worker-state-log.ts';
import { forkWorker } from '../native/workers/fork-worker.ts';
import { createFolders, makeUserData } from '../platform/folders/folders.ts';
import { readApplicationInfo } from '../platform/help/application-info.ts';
import { AppLogService } from '../platform/log/app-log-service.ts';
import { type LogWindow, replaceAppLog } from '../platform/log/push-log.ts';
import { childProcesses } from '../platform/processes/child-processes.ts';
import { HostBridge } from '../platform/server/host-bridge.ts';
import { startPageServer } from '../platform/server/page-server.ts';
import { chooseShell } from '../platform/shell/choose-shell.ts';
import type { ShellWindow } from '../platform/shell/shell.ts';
import { desktopSystem } from '../platform/system/desktop-system.ts';
import { installCrashHandlers, reportCrash } from '../platform/window/crash-handlers.ts';
import { hangingPageWatch } from '../platform/window/hanging-page.ts';
import {
  findLaunchFile,
  hasEnableMcpSwitch,
  type Launch,
} from '../platform/window/launch-arguments.ts';
import { LaunchFiles } from '../platform/window/launch-files.ts';
import { bringToFront, openEditor, openSplashWindow } from '../platform/window/main-window.ts';
import { PageStorage } from '../platform/window/page-storage.ts';
import { shutDownOnce } from '../platform/window/shut-down.ts';
import { becomeOnlyInstance } from '../platform/window/single-instance.ts';
import { showSplash } from '../platform/window/splash.ts';
import type { HostServices } from './host-handlers.ts';

/**
 * The first argument is the runtime itself and is dropped. The working folder is kept along with
 * the rest, as a relative path means nothing without it.
 */
const launch: Launch = { args: process.argv.slice(1), workingFolder: process.cwd() };

// The built host lies two folders below the application's own.
const folders = createFolders(process.env, join(import.meta.dirname, '..', '..'));
const application = readApplicationInfo(folders.application);
let openedWindow: ShellWindow | undefined;
const about = () => ({
  version: application.version,
  // The build puts its date here, such as "2026-11-30".
  buildDate: process.env.BUILD_DATE,
  shellVersion: openedWindow?.program,
  browserVersion: openedWindow?.browserVersion,
  runtimeVersion: process.versions.node,
});

const appLog = new AppLogService(folders.userData, about);
const bridge = new HostBridge(appLog);
const logWindow: LogWindow = { send: (event, entry) => bridge.emit(event, entry) };
const launchFiles = new LaunchFiles(bridge, findLaunchFile(launch));
const pageStorage = new PageStorage(folders.userData);
const language: { current: UiLanguage } = { current: 'zh-CN' };
/**
 * Until there is a page the log gets no window, as an entry would have nowhere to go.
 */
const canvasWorker = new DllWorkerManager(
  forkWorker(join(import.meta.dirname, 'canvas-worker.js')),
  workerStateLog(() => (bridge.hasPage ? logWindow : undefined)),
);
/**
 * Does nothing until there is a window, because a second start can come in before that.
 */
let comeToFront = () => {};
/** Another program has started this one to work with it. */
let isMcpAsked = hasEnableMcpSwitch(launch);
let services: HostServices | undefined;

/**
 * A signal can arrive before the services exist. The optional calls then turn their two steps into
 * nothing, and the others still run.
 */
const shutDown = shutDownOnce([
  { name: 'plug-in deactivation', run: () => services?.plugins.shutDown() },
  { name: 'DLL worker graceful stop', run: () => canvasWorker.stopGracefully() },
  { name: 'MCP service', run: () => services?.mcp.shutDown() },
  { name: 'page storage', run: () => pageStorage.settle() },
  { name: 'crash marker removal', run: () => appLog.clearCrashMarkerOnGracefulExit() },
]);
/**
 * An open server would keep the process alive, so it is ended explicitly, but only after the steps
 * are done.
 */
const quit = () => void shutDown().then(() => process.exit());

// Installed before start is called, so that a crash during the start is covered as well.
installCrashHandlers(appLog);
start().catch((error) => {
  reportCrash(appLog, 'start failed', error);
  process.exit(1);
});

/**
 * Must run once. The user data folder is made first, since the check for another instance and the
 * log both work with it.
 */
async function start(): Promise<void> {
  makeUserData(folders);
  // Development runs skip the check and may run side by side. Otherwise a second start ends here
  // with code 0, before it opens the log that the first one uses.
  if (!folders.isDevRun && !(await becomeOnlyInstance(folders.userData, launch, onSecondStart))) {
    console.log('Tarnwick runs already.');
    process.exit();
  }
  appLog.openLogDir();
  replaceAppLog(appLog);
  // Each signal is handled once. Sent again, it has its default effect, which helps if shutting
  // down hangs.
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.once(signal, quit);

  const system = desktopSystem(childProcesses, appLog);
  const { openShell, isOwnBrowser } = chooseShell(process.env, console.log);
  const server = await startPageServer({
    pageDir: join(folders.application, 'dist', 'page'),
    // Read when it is asked for, so a page that is loaded later gets what has been stored by then.
    pageStorage: () => pageStorage.read(),
    splashDir: join(folders.shipped, 'splash'),
    // In the user's everyday browser, whoever had a port before can have left scripts for it.
    portFile: isOwnBrowser ? join(folders.userData, 'server-port') : undefined,
  });
  // Two browsers can't share a folder, and there may be several development runs.
  const browserDir = join(
    folders.userData,
    folders.isDevRun ? `browser-${server.port}` : 'browser',
  );
  // Runs beside the browser's start and is awaited further below, so neither holds up the other.
  const workerStart = startDllWorkerOnLaunch(canvasWorker);
  // HostServices is imported above only as a type, which is gone at run time. The large module
  // behind it is therefore not loaded before this point.
  const [window, { hostServices }, { acceptPages }] = await Promise.all([
    openSplashWindow({
      openShell,
      dataDir: browserDir,
      server,
      bridge,
      system,
      appLog,
      // After a crash its marker stays: the next start tells the user.
      onGone: (cause) => (cause === 'closed' ? quit() : process.exit(1)),
    }),
    // These load while the browser starts.
    import('./host-handlers.ts'),
    import('../platform/server/accept-pages.ts'),
  ]);
  // Set before the log is initialised and the services are made, as both hold about and could
  // otherwise get it without the shell's details.
  openedWindow = window;
  appLog.init();
  comeToFront = () => void bringToFront(window);
  services = hostServices({
    about,
    addresses: application.addresses,
    folders,
    appLog,
    processes: childProcesses,
    system,
    bridge,
    window,
    logWindow,
    launchFiles,
    pageStorage,
    language,
    canvasWorker,
    isMcpAsked,
  });
  // The handlers have to be in place before pages are accepted, or a page's first request could
  // find none.
  bridge.register(services.handlers);

  // The question about a hanging page opens in a window with a data folder of its own, because the
  // browser that hangs still holds the first one.
  const watchHanging = hangingPageWatch({
    bridge,
    window,
    openShell,
    address: `${server.splashAddress}hanging.html`,
    dataDir: `${browserDir}-question`,
    uiLanguage: () => language.current,
    appLog,
  });
  acceptPages(server, bridge, watchHanging);

  // The editor opens only when the splash has been shown and the start of the canvas worker has
  // settled. If either fails, start fails.
  await Promise.all([showSplash(window, application.version), workerStart]);
  await openEditor(window, server);
}

/**
 * Runs in the first instance, with the arguments and working folder of the second. It brings the
 * window forward, opens the file if one was named, and turns to the MCP service only if the switch
 * was given.
 */
function onSecondStart(second: Launch): void {
  comeToFront();
  const file = findLaunchFile(second);
  if (file) launchFiles.open(file);
  if (!hasEnableMcpSwitch(second)) return;
  // Covers both cases: before the services exist, start will pass the flag on to them; afterwards
  // they hold a copy that no longer changes, and the call below does the work.
  isMcpAsked = true;
  void services?.mcp.enableFromLaunchArgument();
}
