import type { HostResult } from '../../bridge/host-result.ts';
import type { McpSettings, McpStatus } from '../../bridge/mcp-operations.ts';

/** What every tab of the settings works with. */
export interface McpTabContext {
  /** As the host last told it. A change shows once the host has taken it. */
  readonly status: McpStatus;
  /** Takes the answer to a change. */
  readonly receive: (answer: HostResult<{ status: McpStatus }>) => void;
  readonly update: (patch: Partial<McpSettings>) => void;
  readonly copy: (key: McpCopyKey, text: string) => void;
  /** What has just been copied. */
  readonly copied: McpCopyKey | undefined;
}

export type McpCopyKey = 'token' | 'snippet' | 'starter';
