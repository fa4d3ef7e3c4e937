/** One edit of a batch: a tool with exactly its arguments. */
export interface ToolOperation {
  readonly tool: string;
  readonly args: Readonly<Record<string, unknown>>;
  /** Later operations name what this one creates by "$" and this word. */
  readonly as?: string;
}
