import type { ToolError } from './mcp-operations.ts';

/** Ends a tool call with an answer for the AI client. */
export class McpToolException extends Error {
  override readonly name = 'McpToolException';
  readonly error: ToolError;

  constructor(error: ToolError) {
    super(error.message);
    this.error = error;
  }
}
