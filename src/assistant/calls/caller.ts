/** Whose call it is. */
export interface Caller {
  /** Tells clients apart. */
  readonly sender: string;
  /** When the call came, by `performance.now()`. */
  readonly askedAt: number;
  /** Aborted when the client no longer waits. */
  readonly signal: AbortSignal;
}
