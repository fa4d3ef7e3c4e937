/*
 * Connects the MCP server with the application around it. Requests of the page arrive at the
 * handlers, which change the settings in the store, bring the client configuration files in line
 * and then have the service apply the settings. The service is loaded on first use, so the closure
 * keeps the last reported project state and hands it over once the service exists. In the other
 * direction, the service reaches the page, the log and the host tools through callbacks made from
 * the context.
 */
import { errorText } from '../base/error-text.ts';
import type { LogLevel, LogMessage } from '../bridge/log-operations.ts';
import type {
  AuditEntry,
  McpOperations,
  McpStatus,
  ProjectStateReport,
} from '../bridge/mcp-operations.ts';
import type { Handlers } from '../bridge/operation.ts';
import type { Dialogs } from '../platform/dialogs/dialogs.ts';
import { orFailure } from '../platform/files/or-failure.ts';
import type { Folders } from '../platform/folders/folders.ts';
import { type AppLogWriter, type LogWindow, pushLog } from '../platform/log/push-log.ts';
import type { HostBridge } from '../platform/server/host-bridge.ts';
import type { ShellWindow } from '../platform/shell/shell.ts';
import { isProjectStateReport, isToolCommandResult } from './calls/page-messages.ts';
import type { ToolPage } from './calls/renderer-tool-rpc.ts';
import type { HostToolContext } from './host-tools/host-tool-handlers.ts';
import { createMcpContent } from './mcp-content.ts';
import type { McpService } from './mcp-service.ts';
import { buildStatusSnapshot } from './mcp-status.ts';
import { syncClientMcpConfigs, writeClientMcpConfig } from './settings/client-configs.ts';
import { mcpConfigFile, McpConfigStore } from './settings/mcp-config-store.ts';
import { launcherFolder, stdioLaunchSpec } from './settings/stdio-launch.ts';
import { mcpResourcesDir, schemaHandlers } from './tools-schema.ts';

/**
 * The two members taken from the type of the host tools are handed on to those tools unchanged, so
 * their types can't drift apart.
 */
export interface McpContext extends Pick<HostToolContext, 'importImage' | 'plugins'> {
  readonly folders: Folders;
  readonly appLog: AppLogWriter;
  readonly bridge: HostBridge;
  readonly window: ShellWindow;
  readonly logWindow: LogWindow;
  readonly dialogs: Dialogs;
  readonly version: string;
  /** Another program has started the application to work with it. */
  readonly isMcpAsked: boolean;
  isBuilding(): Promise<boolean>;
}

export interface McpHosting {
  readonly handlers: Handlers<McpOperations>;
  /** For a page that has just been drawn. */
  startWhenEnabled(): Promise<void>;
  /** For another program that wants to work with the application. */
  enableFromLaunchArgument(): Promise<void>;
  shutDown(): Promise<void>;
}

/** Ties the assistant server to the host. It is loaded when it is first needed. */
export function mcpHosting(context: McpContext): McpHosting {
  const { folders, bridge, dialogs } = context;
  const { log, writeLog } = mcpLog(context);
  const store = new McpConfigStore(mcpConfigFile(folders));
  // The page and the client files get this same launch description, so both name the same command.
  const launch = stdioLaunchSpec(folders, process.env);
  const clients = { store, launch, env: process.env, log: writeLog };
  // Kept here as well as in the service, since the page may report a project before a service is
  // loaded.
  let projectState: ProjectStateReport = { projectOpen: false };
  // Holds the promise and not the result, so that callers who come during the load share one
  // service instead of creating a second.
  let loading: Promise<McpService> | undefined;
  // Set only once the load has finished. Code that can't wait, such as getStatus, uses it and must
  // cope with undefined.
  let service: McpService | undefined;
  let isAsked = context.isMcpAsked;

  const setProjectState = (state: ProjectStateReport) => {
    projectState = state;
    service?.updateProjectState(state);
  };
  // A page that is gone can't answer any more, so waiting calls fail at once. The project counts
  // as closed until a new page reports.
  bridge.onPageGone(() => {
    service?.rejectPending();
    setProjectState({ projectOpen: false });
  });

  const loadService = async () => {
    // The getter reads the variable at each call, so the host tools get the folder of the project
    // that is open then, not of the one at load time.
    service = await createService(context, store, () => projectState.projectDir);
    // Reports that came during the load reached only the variable, so the latest one is passed on
    // here.
    service.updateProjectState(projectState);
    return service;
  };
  // The first call loads the service and later ones await the same promise. Whether the server
  // starts, stops or moves is then decided from the stored settings.
  const apply = async () => (await (loading ??= loadService())).apply();
  const getStatus = (): McpStatus => service?.getStatus() ?? buildStatusSnapshot(store.load());

  async function enableFromLaunchArgument(): Promise<void> {
    // Settings that are already enabled are left alone, and so is the server. In startWhenEnabled,
    // the lines after the call start it.
    if (store.load().enabled) return;
    try {
      // The setting must be stored before apply, which reads it from the store and would otherwise
      // find the server disabled.
      await store.update({ enabled: true });
      await syncClientMcpConfigs(clients);
      await apply();
      log('info', {
        messageKey: 'logs.mcp.enabledByLaunch',
        message: 'MCP enabled by launch argument --enable-mcp',
      });
    } catch (error) {
      writeLog('error', `MCP failed to enable from launch argument: ${errorText(error)}`);
    }
  }

  return {
    handlers: {
      ...schemaHandlers(context),
      mcpGetStatus: () => ({ success: true, status: getStatus() }),
      mcpSetConfig: (patch) =>
        orFailure(async () => {
          // The type of the patch says nothing about what arrives at run time. Null needs its own
          // test, because typeof null is 'object'.
          if (typeof patch !== 'object' || patch === null) throw new Error('invalid config patch');
          const { enabled } = await store.update(patch);
          await syncClientMcpConfigs(clients);
          // While the service was never asked for and stays disabled, a change of settings doesn't
          // load it. Once a load has begun, apply must also run for enabled = false, since that is
          // what stops a running server.
          if (enabled || loading) await apply();
          return { success: true, status: getStatus() };
        }),
      mcpRotateToken: () =>
        orFailure(async () => {
          // A service that exists or is loading does the rotation, so that it is logged and the
          // new status is announced. Otherwise the store does it alone. The client files follow,
          // because an HTTP entry carries the token.
          await ((await loading) ?? store).rotateToken();
          await syncClientMcpConfigs(clients);
          return { success: true, status: getStatus() };
        }),
      mcpWriteCopilotConfig: (request) => writeClientMcpConfig(clients, request),
      async mcpPickWorkspaceDir() {
        // The dialog opens at the first stored workspace; with an empty list, defaultPath is
        // undefined.
        const [defaultPath] = store.load().copilotWorkspaces;
        const dir = await dialogs.pickFolder({ title: 'Select workspace folder', defaultPath });
        return { dir: dir ?? null };
      },
      mcpGetStdioLaunch: () => launch,
      mcpSendCommandResult(result) {
        // Results of another shape are dropped. Without a service no call has been sent, so there
        // is nothing that a result could answer.
        if (isToolCommandResult(result)) service?.handleCommandResult(result);
      },
      mcpReportState(report) {
        if (isProjectStateReport(report)) setProjectState(report);
      },
    },
    async startWhenEnabled() {
      if (isAsked) {
        // The user may turn it off again, and the page may come anew.
        isAsked = false;
        await enableFromLaunchArgument();
      }
      // After a successful launch request this reads enabled = true and applies a second time.
      // That finds the server running on its port and only announces the status again.
      if (!store.load().enabled) return;
      // A port that can't be opened doesn't end up here, since the service keeps that as its
      // status. What is caught is, for example, a failed load of the modules.
      await apply().catch((error) =>
        writeLog('error', `MCP failed to start on launch: ${errorText(error)}`),
      );
    },
    enableFromLaunchArgument,
    // Waits for a load in progress, so that its service is shut down too. If none was begun, there
    // is nothing to stop.
    shutDown: async () => (await loading)?.shutdown(),
  };
}

async function createService(
  context: McpContext,
  store: McpConfigStore,
  getProjectDir: () => string | undefined,
): Promise<McpService> {
  // The type imports at the top vanish at run time, so these two modules are fetched from here
  // only when a service is needed.
  const [{ McpService }, { hostToolHandlers }] = await Promise.all([
    import('./mcp-service.ts'),
    import('./host-tools/host-tool-handlers.ts'),
  ]);
  const { folders, bridge, window, plugins, importImage, version, isBuilding } = context;
  const { log, writeLog } = mcpLog(context);
  return new McpService({
    store,
    launcherFolder: launcherFolder(folders),
    serverInfo: { name: 'tarnwick', version },
    content: createMcpContent(mcpResourcesDir(folders)),
    page: toolPage(context),
    // A factory, because the rpc belongs to the service, which creates it in its constructor and
    // calls this from there.
    createMainHandlers: (rpc) =>
      hostToolHandlers(rpc, { getProjectDir, window, plugins, importImage }),
    isBuilding,
    getPluginFeatures: () => plugins?.features() ?? [],
    onStatusChanged: (status) => bridge.emit('onMcpStatusChanged', status),
    log,
    auditSink: (entry) => writeLog(entry.ok ? 'info' : 'warn', auditLine(entry)),
  });
}

/**
 * The presence of a page is looked up for each message, so the same log function stays right while
 * pages come and go.
 */
function mcpLog({ appLog, bridge, logWindow }: McpContext) {
  return {
    /** Tells the user, if there is a page. */
    log: (level: LogLevel, message: LogMessage) =>
      pushLog(bridge.hasPage ? logWindow : undefined, level, 'mcp', message),
    /** Only for the log file. */
    writeLog: (level: LogLevel, message: string) =>
      appLog.write({ level, source: 'mcp', proc: 'main', message }),
  };
}

function toolPage({ bridge, window }: McpContext): ToolPage {
  return {
    send(command) {
      if (bridge.hasPage) bridge.emit('onMcpCommand', command);
      // The result tells the caller whether there was a page to take the command.
      return bridge.hasPage;
    },
    drop: (id) => bridge.emit('onMcpCommandDropped', id),
    async isWindowVisible() {
      // A shell that can't tell leaves the window to the user.
      const place = await window.place().catch(() => undefined);
      // An unknown place counts as visible: its mode is undefined, which differs from 'minimised'.
      // Without a page the answer is false wherever the window is.
      return bridge.hasPage && place?.mode !== 'minimised';
    },
  };
}

function auditLine({ tool, ok, errorCode, durationMs, argsSummary }: AuditEntry): string {
  const code = errorCode ? ` code=${errorCode}` : '';
  // A failed call may read "tool=x ok=false code=no-window 12ms args=…". Without an error code
  // that part goes together with its leading space.
  return `tool=${tool} ok=${ok}${code} ${durationMs}ms args=${argsSummary}`;
}
