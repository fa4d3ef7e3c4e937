import type { ToolError } from '../../bridge/mcp-operations.ts';
import { McpToolException } from '../../bridge/tool-exception.ts';

/** To be thrown. The hint says what the client should do next. */
export function toolFailure(
  code: ToolError['code'],
  message: string,
  hint?: string,
  details?: ToolError['details'],
): McpToolException {
  return new McpToolException({
    code,
    message,
    ...(hint && { hint }),
    ...(details && { details }),
  });
}

export const invalidArgument = (message: string, hint?: string, details?: ToolError['details']) =>
  toolFailure('invalid-argument', message, hint, details);
