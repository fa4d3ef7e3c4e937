import { toolFailure } from './tool-failure.ts';

export type BuildRun<Report> =
  | { readonly done: false; readonly elapsedMs: number }
  | { readonly done: true; readonly report: Report; readonly elapsedMs: number };

/** One build at a time, which goes on while clients come back for it again and again. */
export class BuildRunner<Report> {
  #current?: {
    readonly tool: string;
    readonly startedAt: number;
    readonly report: Promise<Report>;
  };

  /** Starts the build, or joins that of the same tool. Waits for its end, but not for ever. */
  async run(tool: string, build: () => Promise<Report>, waitMs: number): Promise<BuildRun<Report>> {
    if (this.#current && this.#current.tool !== tool) {
      const running = this.#current.tool;
      throw toolFailure(
        'busy',
        `A build started by "${running}" is still running.`,
        `Call "${running}" again to wait for it to finish, then retry.`,
      );
    }
    const { startedAt, report } = (this.#current ??= this.#start(tool, build));
    const elapsed = () => Math.round(performance.now() - startedAt);
    let timer: ReturnType<typeof setTimeout> | undefined;
    const timeout = new Promise<undefined>((resolve) => {
      timer = setTimeout(() => resolve(undefined), waitMs);
    });
    const finished = report.then((result) => ({ result }));
    const outcome = await Promise.race([finished, timeout]).finally(() => clearTimeout(timer));
    return outcome
      ? { done: true, report: outcome.result, elapsedMs: elapsed() }
      : { done: false, elapsedMs: elapsed() };
  }

  #start(tool: string, build: () => Promise<Report>) {
    const report = build().finally(() => (this.#current = undefined));
    // When nobody waits at its end, nobody misses what it throws.
    report.catch(() => {});
    return { tool, startedAt: performance.now(), report };
  }
}
