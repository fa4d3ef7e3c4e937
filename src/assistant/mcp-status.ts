/*
 * Builds the status of the MCP service from the settings and, if a service exists, from what it
 * knows of its run.
 */
import type { CallStats, McpStatus } from '../bridge/mcp-operations.ts';
import type { McpConfig } from './settings/mcp-config.ts';

/**
 * The loopback address is reachable only from this machine.
 */
export const mcpServerUrl = (port: number): string => `http://127.0.0.1:${port}/mcp`;

type RunningPart = Pick<McpStatus, 'running' | 'port' | 'error' | 'recentCalls' | 'callStats'>;

const noCalls: CallStats = { total: 0, failures: 0, tools: [], errorCodes: [] };

/** What the user sees of the service. Without more than the settings, it doesn't run. */
export function buildStatusSnapshot(
  config: McpConfig,
  {
    running = false,
    port = config.port,
    error,
    recentCalls = [],
    callStats = noCalls,
  }: Partial<RunningPart> = {},
): McpStatus {
  // The fields are named one by one, so a new setting stays out of the status until it is added
  // here.
  const { enabled, permission, toolsets, toolMode, experimental, token, copilotWorkspaces } =
    config;
  return {
    enabled,
    running,
    port,
    url: mcpServerUrl(port),
    permission,
    toolsets,
    toolMode,
    experimental,
    token,
    copilotWorkspaces,
    ...(error && { error }),
    recentCalls,
    callStats,
  };
}
