/** What a service has to finish before the process ends. */
export interface ShutDownStep {
  /** For the console, when it fails. */
  readonly name: string;
  run(): unknown;
}

/** Takes the steps in their order, once however often it is called. A failed one holds up nobody. */
export function shutDownOnce(steps: readonly ShutDownStep[]): () => Promise<void> {
  let ending: Promise<void> | undefined;
  const run = async () => {
    for (const { name, run } of steps) {
      try {
        await run();
      } catch (error) {
        console.error(`[before-quit] ${name} failed:`, error);
      }
    }
  };
  return () => (ending ??= run());
}
