import type { EditorNews, ToolError } from '../../bridge/mcp-operations.ts';
import { McpToolException, toolError } from '../../bridge/tool-exception.ts';

/** How a tool call ended. */
export type ToolResult = (ToolSuccess | ToolFailure) & EditorNews;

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

export const failed = (...error: Parameters<typeof toolError>): ToolFailure => ({
  ok: false,
  error: toolError(...error),
});

/** Ends the work of a tool with this answer. */
export const refusal = (...error: Parameters<typeof toolError>): McpToolException =>
  new McpToolException(toolError(...error));
