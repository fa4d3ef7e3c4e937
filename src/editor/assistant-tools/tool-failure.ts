import type { ToolError } from '../../bridge/mcp-operations.ts';
import { McpToolException, toolError } from '../../bridge/tool-exception.ts';

/** To be thrown. The hint says what the client should do next. */
export const toolFailure = (...error: Parameters<typeof toolError>): McpToolException =>
  new McpToolException(toolError(...error));

export const invalidArgument = (message: string, hint?: string, details?: ToolError['details']) =>
  toolFailure('invalid-argument', message, hint, details);
