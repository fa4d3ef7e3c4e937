/** What a caught value says, for answers and log lines. */
export const errorText = (error: unknown): string =>
  error instanceof Error ? error.message : String(error);
