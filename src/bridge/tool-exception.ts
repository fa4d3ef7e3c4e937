import type { ToolError } from './mcp-operations.ts';

/** What isn't given is left out: clients read every word. */
export function toolError(
  code: ToolError['code'],
  message: string,
  hint?: string,
  details?: ToolError['details'],
): ToolError {
  return { code, message, ...(hint !== undefined && { hint }), ...(details && { details }) };
}

/** Ends a tool call with an answer for the AI client. */
export class McpToolException extends Error {
  override readonly name = 'McpToolException';
  readonly error: ToolError;

  constructor(error: ToolError) {
    super(error.message);
    this.error = error;
  }
}
