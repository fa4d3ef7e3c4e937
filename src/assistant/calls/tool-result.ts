import type { ToolError } from '../../bridge/mcp-operations.ts';
import { McpToolException } from '../../bridge/tool-exception.ts';

/** How a tool call ended. */
export type ToolResult = ToolSuccess | ToolFailure;

export interface ToolSuccess {
  readonly ok: true;
  readonly data?: unknown;
  readonly images?: readonly ToolImage[];
}

export interface ToolImage {
  readonly mimeType: string;
  /** In Base64. */
  readonly data: string;
}

export interface ToolFailure {
  readonly ok: false;
  readonly error: ToolError;
}

/** What isn't given is left out: clients read every word. */
export function toolError(
  code: ToolError['code'],
  message: string,
  hint?: string,
  details?: ToolError['details'],
): ToolError {
  return { code, message, ...(hint !== undefined && { hint }), ...(details && { details }) };
}

export const failed = (...error: Parameters<typeof toolError>): ToolFailure => ({
  ok: false,
  error: toolError(...error),
});

/** Ends the work of a tool with this answer. */
export const refusal = (...error: Parameters<typeof toolError>): McpToolException =>
  new McpToolException(toolError(...error));
