import { toolFailure } from './tool-failure.ts';

export type BuildRun<Report> =
  | { readonly done: false; readonly elapsedMs: number }
  | { readonly done: true; readonly report: Report; readonly elapsedMs: number };

interface Build<Report> {
  readonly tool: string;
  readonly startedAt: number;
  readonly report: Promise<Report>;
  /** How long it took. Absent while it goes on. */
  tookMs?: number;
  /** Who was asked to come back for the report. */
  readonly waiting: Set<string>;
}

interface BuildCall<Report> {
  readonly tool: string;
  readonly sender: string;
  readonly waitMs: number;
  build(): Promise<Report>;
  /** Whether a build would come to the same now. */
  isStillTrue(report: Report): Promise<boolean>;
}

/**
 * One build at a time, which goes on while clients come back for it again and again. Who was asked to
 * come back still gets the report after the end.
 */
export class BuildRunner<Report> {
  /** The last one of each tool. */
  readonly #builds = new Map<string, Build<Report>>();

  /** Starts the build, or joins that of the same tool. Waits for its end, but not for ever. */
  async run(call: BuildCall<Report>): Promise<BuildRun<Report>> {
    const { tool, sender, waitMs } = call;
    const last = this.#builds.get(tool);
    const isLeft = last !== undefined && (await isLeftFor(last, call));
    const running = [...this.#builds.values()].find(({ tookMs }) => tookMs === undefined);
    if (running && running.tool !== tool) {
      throw toolFailure(
        'busy',
        `A build started by "${running.tool}" is still running.`,
        `Call "${running.tool}" again to wait for it to finish, then retry.`,
      );
    }
    const build = running ?? (isLeft ? last : this.#start(call));
    build.waiting.add(sender);
    let timer: ReturnType<typeof setTimeout> | undefined;
    const timeout = new Promise<'running'>((resolve) => {
      timer = setTimeout(() => resolve('running'), waitMs);
    });
    const end = build.report.then(
      () => 'over' as const,
      () => 'over' as const,
    );
    const state = await Promise.race([end, timeout]);
    clearTimeout(timer);
    if (state === 'running') return { done: false, elapsedMs: elapsedMs(build) };
    build.waiting.delete(sender);
    return { done: true, report: await build.report, elapsedMs: elapsedMs(build) };
  }

  #start({ tool, build: start }: BuildCall<Report>): Build<Report> {
    const report = start().finally(() => (build.tookMs = elapsedMs(build)));
    const build: Build<Report> = {
      tool,
      startedAt: performance.now(),
      report,
      waiting: new Set(),
    };
    this.#builds.set(tool, build);
    return build;
  }
}

/** Whether the report of a build that is over answers the call. */
async function isLeftFor<Report>(
  { report, tookMs, waiting }: Build<Report>,
  { sender, isStillTrue }: BuildCall<Report>,
): Promise<boolean> {
  if (tookMs === undefined || !waiting.has(sender)) return false;
  // Why a build could not even begin is told by the next one.
  return report.then(isStillTrue, () => false);
}

const elapsedMs = ({ startedAt, tookMs }: Build<unknown>) =>
  tookMs ?? Math.round(performance.now() - startedAt);
