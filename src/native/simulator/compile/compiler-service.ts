/*
 * Guards the compiler so that one build runs at a time, and turns its events and results into log
 * messages and a status. A build passes through fixed stages: put-back sources are renewed, a
 * running simulation is stopped, a locked program is moved aside, and only then does the bridge
 * run CMake. The outcome, thrown errors included, ends in one place that sets the last result and
 * words the answer. Cleaning the cache is refused while a build or the simulation is running.
 */
import { setTimeout as sleep } from 'node:timers/promises';
import { nowMs } from '../../../base/clock.ts';
import { errorText } from '../../../base/error-text.ts';
import type {
  CleanCacheResult,
  CompileRequest,
  CompileResult,
  CompilerStatus,
} from '../../../bridge/build-operations.ts';
import type { HostResult } from '../../../bridge/host-result.ts';
import { isLvglAwaited } from '../../../platform/folders/bring-lvgl-sources.ts';
import type { ProcessRunResult } from '../../../platform/processes/processes.ts';
import { resolveExecutablePath } from '../run/executable-path.ts';
import type { SimulationRunner } from '../run/simulation-runner.ts';
import type { UserLog } from '../user-log.ts';
import type { BuildProgressEvent } from './build-progress.ts';
import { cleanBuildCache } from './clean-build-cache.ts';
import type { CompilerBridge } from './compiler-bridge.ts';
import { findLockedOutputFile, levelOfLine, parseGccDiagnostics } from './gcc-diagnostics.ts';
import { moveLockedExecutable } from './locked-executable.ts';
import { renewPutBackSources } from './renew-put-back-sources.ts';
import { notRun, succeeded } from './run-outcome.ts';

/** One build at a time, and what the user hears of it. */
export class CompilerService {
  readonly #compiler: CompilerBridge;
  readonly #simulation: SimulationRunner;
  readonly #log: UserLog;
  /**
   * Set before the first await of a build, so a second request can't slip in between check and
   * start.
   */
  #isRunning = false;
  /**
   * Ninja's step counter, such as 12/80. It outlives the build, so getStatus hides it once nothing
   * is running.
   */
  #progress?: string;
  /**
   * Stays as it was while the next build runs, and changes when that one ends or is cancelled.
   */
  #lastResult?: CompilerStatus['lastResult'];

  constructor(compiler: CompilerBridge, simulation: SimulationRunner, log: UserLog) {
    this.#compiler = compiler;
    this.#simulation = simulation;
    this.#log = log;
  }

  getStatus(): CompilerStatus {
    const progress = this.#isRunning ? this.#progress : undefined;
    return { isRunning: this.#isRunning, progress, lastResult: this.#lastResult };
  }

  async build(request: CompileRequest): Promise<CompileResult> {
    if (this.#isRunning) {
      this.#log('warn', { messageKey: 'logs.compiler.alreadyRunning' });
      return { success: false, errors: [], output: '', error: 'compiler already running' };
    }
    this.#isRunning = true;
    this.#progress = undefined;
    this.#log('info', { messageKey: 'logs.compiler.start' });
    // An error thrown at any stage becomes a result, so the flag below is reset in each case;
    // otherwise every later build would be refused.
    const result = await this.#run(request).catch((error) => notRun(errorText(error)));
    this.#isRunning = false;
    return this.#finish(result, request.lvglVersion);
  }

  cancel(): HostResult {
    if (!this.#compiler.cancel()) return { success: false, error: 'compiler is not running' };
    // Set at once, although the build may still be winding down; #finish sets it again when the
    // result says cancelled.
    this.#lastResult = 'cancelled';
    return { success: true };
  }

  cleanBuildCache(projectDir: string): CleanCacheResult {
    if (this.#isRunning) {
      this.#log('warn', { messageKey: 'logs.compiler.cleanBlockedByBuild' });
      return { success: false, error: 'compiler already running' };
    }
    if (this.#simulation.isRunning()) {
      this.#log('warn', { messageKey: 'logs.compiler.cleanBlockedBySimulation' });
      return { success: false, error: 'simulation is running' };
    }
    // Runs synchronously after the two checks, so neither a build nor the simulation can start in
    // between.
    return cleanBuildCache(projectDir, this.#log);
  }

  async #run(request: CompileRequest): Promise<ProcessRunResult> {
    const { projectPath } = request;
    const executable = resolveExecutablePath(projectPath);
    if (executable) await renewPutBackSources(projectPath, executable);
    // Has to come before the compiler, which writes its program to the same place.
    await this.#freeExecutable(projectPath);
    return this.#compiler.build(request, (event) => this.#tell(event));
  }

  /** A program that runs can't be written anew. */
  async #freeExecutable(projectDir: string): Promise<void> {
    if (this.#simulation.isRunning()) {
      // Gives up waiting after the timeout without an error, so the program may still be held;
      // moving it aside is the next resort.
      await stopSimulationForBuild(this.#simulation);
      this.#log('warn', { messageKey: 'logs.compiler.simulationStopped' });
    }
    const executable = resolveExecutablePath(projectDir);
    if (executable && (await moveLockedExecutable(executable))) {
      this.#log('warn', { messageKey: 'logs.compiler.lockedExeMoved' });
    }
  }

  #tell(event: BuildProgressEvent): void {
    switch (event.kind) {
      case 'migrated':
        return this.#log('info', event.message);
      case 'cache-refresh-start':
        return this.#log('info', { messageKey: 'logs.compiler.cacheStale' });
      case 'cache-refresh-success':
        return this.#log('info', { messageKey: 'logs.compiler.cacheRefreshed' });
      case 'tools-unreachable': {
        const messageKey = 'logs.compiler.toolsUnreachable';
        return this.#log('error', { messageKey, messageParams: { folder: event.folder } });
      }
      case 'process-output':
        // A chunk may be a single line, as from compiling, or the whole output of a configure.
        for (const line of event.chunk.split(/[\r\n]+/).map((text) => text.trim())) {
          if (line) this.#log(levelOfLine(line), { message: line });
          // "[12/80] Building C object" gives 12/80. A line without such a counter keeps the last
          // one, and makefile output with its percentages doesn't match at all.
          this.#progress = /^\[(\d+\/\d+)\]/.exec(line)?.[1] ?? this.#progress;
        }
    }
  }

  #finish(result: ProcessRunResult, lvglVersion: string | undefined): CompileResult {
    const output = result.stdout + result.stderr;
    const errors = parseGccDiagnostics(output);
    // Comes before the check for success, as a cancel can arrive when the last tool has already
    // ended well; the bridge then marks that result as cancelled.
    if (result.cancelled) {
      this.#lastResult = 'cancelled';
      this.#log('warn', { messageKey: 'logs.compiler.cancelled' });
      return { success: false, errors, output, error: 'compiler cancelled', cancelled: true };
    }
    if (succeeded(result)) {
      this.#lastResult = 'success';
      this.#log('info', { messageKey: 'logs.compiler.success' });
      return { success: true, errors, output };
    }
    this.#lastResult = 'error';
    if (result.error) this.#log('error', { message: result.error });
    // The likely causes are logged first and the general failure last, so that the user reads the
    // reason above the verdict.
    if (isLvglAwaited(lvglVersion)) this.#log('warn', { messageKey: 'logs.lvgl.tooEarly' });
    const file = findLockedOutputFile(output);
    if (file) {
      this.#log('error', { messageKey: 'logs.compiler.outputLocked', messageParams: { file } });
    }
    this.#log('error', { messageKey: 'logs.compiler.failed' });
    // A tool that ended with code 2 and no error text gives "compiler exited with code 2"; without
    // a code it says "unknown".
    const error = result.error ?? `compiler exited with code ${result.exitCode ?? 'unknown'}`;
    return { success: false, errors, output, error };
  }
}

const simulationStopTimeoutMs = 3000;

async function stopSimulationForBuild(simulation: SimulationRunner): Promise<void> {
  simulation.stop();
  const deadline = nowMs() + simulationStopTimeoutMs;
  // Looks every 50 ms, so about 60 times at most within the 3000 ms, and returns in either case.
  // The caller gets no answer whether the program has ended.
  while (simulation.isRunning() && nowMs() < deadline) await sleep(50);
}
