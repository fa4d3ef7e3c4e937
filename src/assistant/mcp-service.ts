/*
 * Runs the MCP server as the settings demand and keeps what outlives a single run: the tool
 * runtime, the calls waiting for the page, the audit and the project state. Each apply queues a
 * comparison of the settings with the running host, which stops or starts it as needed and then
 * announces the status. The host makes protocol servers through a callback, and they share the one
 * runtime. Answers of the page return through handleCommandResult to the rpc.
 */
import { errorText } from '../base/error-text.ts';
import type { LogLevel, LogMessage } from '../bridge/log-operations.ts';
import type {
  AuditEntry,
  McpStartError,
  McpStatus,
  ProjectStateReport,
  ToolCommandResult,
} from '../bridge/mcp-operations.ts';
import { toolError } from '../bridge/tool-exception.ts';
import { RendererToolRpc, type ToolPage } from './calls/renderer-tool-rpc.ts';
import { ToolCallAudit } from './calls/tool-call-audit.ts';
import {
  createToolRuntime,
  type HostToolHandlers,
  type ToolRuntime,
} from './calls/tool-runtime.ts';
import { clientToolSpecs } from './catalogue/catalogue.ts';
import { McpHttpHost } from './http/mcp-http-host.ts';
import type { McpContent } from './mcp-content.ts';
import { createMcpServer, type ServerIdentity } from './mcp-server.ts';
import { buildStatusSnapshot, mcpServerUrl } from './mcp-status.ts';
import type { McpConfigStore } from './settings/mcp-config-store.ts';

export interface McpServiceDeps {
  readonly store: McpConfigStore;
  readonly launcherFolder: string;
  readonly serverInfo: ServerIdentity;
  readonly content: McpContent;
  readonly page: ToolPage;
  createMainHandlers(rpc: RendererToolRpc): HostToolHandlers;
  isBuilding(): Promise<boolean>;
  getPluginFeatures(): readonly string[];
  onStatusChanged(status: McpStatus): void;
  log(level: LogLevel, message: LogMessage): void;
  auditSink(entry: AuditEntry): void;
}

const recentCallCount = 20;

/** The assistant server as a whole. It lives as long as the host, whether or not it runs. */
export class McpService {
  readonly #deps: McpServiceDeps;
  readonly #audit: ToolCallAudit;
  readonly #rpc: RendererToolRpc;
  readonly #runtime: ToolRuntime;
  /**
   * Set only after a successful start and cleared as soon as a stop begins; the status takes
   * "running" from it.
   */
  #host?: McpHttpHost;
  /**
   * The port that the settings named when the host was started. It is compared with the current
   * setting to notice a move, while the status shows the port of the host itself.
   */
  #configuredPort?: number;
  /**
   * Outlives the failed start so that the status can show it, until a start succeeds or the server
   * is disabled.
   */
  #startError?: McpStartError;
  #projectState: ProjectStateReport = { projectOpen: false };
  /**
   * The tail of the queue of applies. It never rejects, because failures are caught before it is
   * stored.
   */
  #lastApply: Promise<void> = Promise.resolve();

  constructor(deps: McpServiceDeps) {
    this.#deps = deps;
    this.#audit = new ToolCallAudit(deps.auditSink);
    this.#rpc = new RendererToolRpc(deps.page);
    // Must come after the rpc, which the main handlers are made with.
    this.#runtime = createToolRuntime({
      registry: clientToolSpecs,
      // Settings and state are passed as functions, so the runtime gets the values of the moment
      // it asks and needn't be rebuilt after a change.
      getConfig: () => deps.store.load(),
      getState: () => ({
        ...this.#projectState,
        pluginFeatures: deps.getPluginFeatures(),
        isBuilding: deps.isBuilding,
        isWindowVisible: () => deps.page.isWindowVisible(),
      }),
      mainHandlers: deps.createMainHandlers(this.#rpc),
      rpc: this.#rpc,
      audit: this.#audit,
    });
  }

  getStatus(): McpStatus {
    // Without a host the port is undefined, and the snapshot falls back to the configured one.
    return buildStatusSnapshot(this.#deps.store.load(), {
      running: this.#host !== undefined,
      port: this.#host?.port,
      error: this.#startError,
      recentCalls: this.#audit.recent(recentCallCount),
      callStats: this.#audit.stats(),
    });
  }

  /** Starts, stops or moves the server as the settings say. */
  apply(): Promise<void> {
    // Runs never overlap: a change made during a start waits for its turn and only then reads the
    // settings.
    const applied = this.#lastApply.then(() => this.#reconcile());
    // The caller still gets the failure, but the queue goes on without it. Otherwise one rejected
    // run would keep the later ones from running.
    this.#lastApply = applied.catch(() => {});
    return applied;
  }

  async rotateToken(): Promise<void> {
    await this.#deps.store.rotateToken();
    this.#deps.log('info', { messageKey: 'logs.mcp.tokenRotated', message: 'MCP token rotated' });
    this.#announce();
  }

  handleCommandResult(result: ToolCommandResult): boolean {
    return this.#rpc.handleResult(result);
  }

  updateProjectState(state: ProjectStateReport): void {
    this.#projectState = state;
  }

  /** The page has gone, and with it whatever it was doing. */
  rejectPending(): void {
    this.#rpc.rejectAll(toolError('no-window', 'The app window was closed.'));
  }

  async shutdown(): Promise<void> {
    // A start that is under way must end first. Otherwise its host would be set after the stop and
    // stay running.
    await this.#lastApply;
    await this.#stop();
  }

  async #reconcile(): Promise<void> {
    const { enabled, port } = this.#deps.store.load();
    // When the port changes from 5000 to 5001, this clears the host and the start below opens the
    // new port. On a first run the ports differ too, but there is no host to stop.
    if (!enabled || port !== this.#configuredPort) await this.#stop();
    // A disabled server shows no old error. After a failed start there is still no host, so the
    // next apply tries again.
    if (!enabled) this.#startError = undefined;
    else if (!this.#host) await this.#start(port);
    // Announced even when the server itself didn't change, because the status also carries the
    // other settings.
    this.#announce();
  }

  #announce(): void {
    this.#deps.onStatusChanged(this.getStatus());
  }

  async #start(port: number): Promise<void> {
    const { store, launcherFolder, serverInfo, content, log } = this.#deps;
    const host = new McpHttpHost({
      port,
      // Read from the store through a function, so that the host can get a rotated token without a
      // restart.
      getToken: () => store.load().token,
      launcherFolder,
      createServer: (client) => createMcpServer(this.#runtime, serverInfo, content, client),
      onError: (error) => log('error', requestFailed(errorText(error))),
    });
    try {
      // The fields below are set only once the host listens, so a failed start leaves the service
      // as stopped.
      const url = mcpServerUrl(await host.start());
      this.#host = host;
      this.#configuredPort = port;
      this.#startError = undefined;
      const message = `MCP server listening on ${url}`;
      log('info', { messageKey: 'logs.mcp.started', messageParams: { url }, message });
    } catch (error) {
      // EADDRINUSE is Node's code for a port in use. This and other start errors are kept and
      // logged but not thrown, so apply resolves and callers must look at the status.
      const isTaken = (error as NodeJS.ErrnoException).code === 'EADDRINUSE';
      this.#startError = isTaken
        ? { code: 'port-in-use', message: `Port ${port} is already in use.` }
        : { code: 'start-failed', message: errorText(error) };
      if (isTaken) log('warn', portInUse(port));
      else log('error', startFailed(errorText(error)));
    }
  }

  async #stop(): Promise<void> {
    const host = this.#host;
    if (!host) return;
    // Cleared before the wait, so the status says at once that the server no longer runs.
    this.#host = undefined;
    this.#configuredPort = undefined;
    // Ends the calls that wait for the page, so that none outlasts the server it came through.
    this.#rpc.rejectAll(toolError('cancelled', 'The MCP server was stopped.'));
    await host.stop();
    this.#deps.log('info', { messageKey: 'logs.mcp.stopped', message: 'MCP server stopped' });
  }
}

const requestFailed = (reason: string): LogMessage => ({
  messageKey: 'logs.mcp.requestFailed',
  messageParams: { reason },
  message: `MCP request failed: ${reason}`,
});

const portInUse = (port: number): LogMessage => ({
  messageKey: 'logs.mcp.portInUse',
  messageParams: { port },
  message: `MCP port ${port} is already in use`,
});

const startFailed = (reason: string): LogMessage => ({
  messageKey: 'logs.mcp.startFailed',
  messageParams: { reason },
  message: `MCP server failed to start: ${reason}`,
});
