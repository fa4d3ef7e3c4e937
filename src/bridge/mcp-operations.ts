import type { HostResult } from './host-result.ts';
import type { Kinds, Unsubscribe } from './operation.ts';

/** What AI clients call this server in their configuration files. */
export const mcpServerKey = 'tarnwick';

/** Each level includes the ones before it. */
export const mcpPermissions = ['read', 'build', 'edit'] as const;

export type McpPermission = (typeof mcpPermissions)[number];

/** Groups of tools, in the order in which the user sees them. */
export const mcpToolsets = ['project', 'design', 'build', 'simulation', 'code', 'i18n'] as const;

export type McpToolset = (typeof mcpToolsets)[number];

/** How many of the tools AI clients see. */
export const mcpToolModes = ['full', 'simple'] as const;

/** Below them only the system opens ports. */
export const mcpPorts = { min: 1024, max: 65535 } as const;

/** What the user can set. */
export interface McpSettings {
  readonly enabled: boolean;
  readonly port: number;
  readonly permission: McpPermission;
  readonly toolsets: readonly McpToolset[];
  readonly toolMode: (typeof mcpToolModes)[number];
  /** Offers experimental tools too. */
  readonly experimental: boolean;
}

export interface McpStatus extends McpSettings {
  readonly running: boolean;
  readonly url: string;
  /** Empty until the service is first enabled. */
  readonly token: string;
  /** Folders whose client configuration was written, newest first. */
  readonly copilotWorkspaces: readonly string[];
  /** Why the last start failed. */
  readonly error?: McpStartError;
  /** Newest first. */
  readonly recentCalls: readonly AuditEntry[];
  readonly callStats: CallStats;
}

export interface McpStartError {
  readonly code: 'port-in-use' | 'start-failed';
  readonly message: string;
}

/** One finished tool call. */
export interface AuditEntry {
  readonly tool: string;
  /** The level that the tool needs. */
  readonly permission: McpPermission;
  readonly startedAt: number;
  readonly durationMs: number;
  readonly ok: boolean;
  readonly errorCode?: ToolErrorCode;
  readonly argsSummary: string;
}

/** Over all calls that the host remembers. */
export interface CallStats {
  readonly total: number;
  readonly failures: number;
  /** Most failures first. */
  readonly tools: readonly ToolStats[];
  /** Most frequent first. */
  readonly errorCodes: readonly {
    readonly code: ToolErrorCode | 'unknown';
    readonly count: number;
  }[];
}

export interface ToolStats {
  readonly tool: string;
  readonly calls: number;
  readonly failures: number;
  readonly avgMs: number;
}

export type McpTransport = 'http' | 'stdio';

export type ClientConfigRequest =
  | { readonly scope: 'user'; readonly transport?: McpTransport }
  | { readonly scope: 'workspace'; readonly dir: string; readonly transport?: McpTransport };

export type ClientConfigResult = HostResult<WrittenClientConfig> & {
  /** The file that was written, or should have been. */
  readonly path: string;
};

export interface WrittenClientConfig {
  /** A second file that also names this server. */
  readonly duplicateIn?: string;
  /** Whether git keeps out the workspace file, which holds the token. */
  readonly gitignore?: 'added' | 'present' | 'no-gitignore';
}

/** How an AI client starts this application as a server of its own. */
export interface StdioLaunch {
  readonly command: string;
  readonly args: readonly string[];
  readonly env: Readonly<Record<string, string>>;
}

/** A tool call that the page carries out. */
export interface ToolCommand {
  readonly id: string;
  readonly tool: string;
  readonly args: Readonly<Record<string, unknown>>;
  /** After this time, in ms, the caller has given up: a late edit would be made twice. */
  readonly expiresAt?: number;
  /** Tells callers apart. */
  readonly sender?: string;
  /** What the caller may take for open, the latest first. */
  readonly meant?: readonly OpenDocument[];
}

export type ToolCommandResult = ToolOutcome & {
  /** The command's. */
  readonly id: string;
};

export type ToolOutcome = EditorNews &
  (
    | { readonly ok: true; readonly data: unknown }
    | { readonly ok: false; readonly error: ToolError }
  );

/** What a caller learns of the editor besides the answer. */
export interface EditorNews {
  /** What is open, as far as the answer tells of it. */
  readonly told?: OpenDocument;
  /** What the call itself has opened. */
  readonly opened?: OpenDocument;
}

/** The screen or component that the editor shows. */
export interface OpenDocument {
  readonly kind: 'screen' | 'component';
  readonly id: string;
  readonly name: string;
  readonly project: {
    readonly name: string;
    /** Another one each time that a project is opened. */
    readonly session: string;
    /** Absent while it was never saved. */
    readonly filePath?: string;
  };
}

/** Written for the AI client, in English. */
export interface ToolError {
  readonly code: ToolErrorCode;
  readonly message: string;
  /** What the client should do next. */
  readonly hint?: string;
  readonly details?: Readonly<Record<string, unknown>>;
}

export const toolErrorCodes = [
  'invalid-argument',
  'invalid-property',
  'not-found',
  'no-project',
  'busy',
  'precondition-failed',
  'unsupported-version',
  'cancelled',
  'internal',
  // The page never gives the codes from here on.
  'no-window',
  'timeout',
  'permission-denied',
  'toolset-disabled',
] as const;

export type ToolErrorCode = (typeof toolErrorCodes)[number];

export interface ProjectStateReport {
  readonly projectOpen: boolean;
  readonly lvglVersion?: string;
  /** Absent while the project was never saved. */
  readonly projectDir?: string;
  readonly document?: OpenDocument;
}

export interface McpOperations {
  mcpGetStatus(): Promise<HostResult<{ status: McpStatus }>>;
  mcpSetConfig(patch: Partial<McpSettings>): Promise<HostResult<{ status: McpStatus }>>;
  mcpRotateToken(): Promise<HostResult<{ status: McpStatus }>>;
  mcpWriteCopilotConfig(request: ClientConfigRequest): Promise<ClientConfigResult>;
  mcpPickWorkspaceDir(): Promise<{ dir: string | null }>;
  mcpGetStdioLaunch(): Promise<StdioLaunch>;
  mcpGetSchema(): Promise<HostResult<{ fileName: string; content: string }>>;
  mcpSaveSchema(): Promise<HostResult<{ path: string }> | { success: false; canceled: true }>;
  onMcpStatusChanged(listener: (status: McpStatus) => void): Unsubscribe;
  onMcpCommand(listener: (command: ToolCommand) => void): Unsubscribe;
  mcpSendCommandResult(result: ToolCommandResult): void;
  mcpReportState(report: ProjectStateReport): void;
}

export const mcpOperations: Kinds<McpOperations> = {
  mcpGetStatus: 'request',
  mcpSetConfig: 'request',
  mcpRotateToken: 'request',
  mcpWriteCopilotConfig: 'request',
  mcpPickWorkspaceDir: 'request',
  mcpGetStdioLaunch: 'request',
  mcpGetSchema: 'request',
  mcpSaveSchema: 'request',
  onMcpStatusChanged: 'subscription',
  onMcpCommand: 'subscription',
  mcpSendCommandResult: 'notice',
  mcpReportState: 'notice',
};
