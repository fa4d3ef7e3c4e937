/*
 * Turns requests to start or stop the simulator into results for the caller and messages in the
 * user's log. A start passes a chain of checks before it hands the executable to the runner,
 * together with callbacks for a hang and for the end. The reason why a run ended, or why there was
 * no display for it, is also kept, and the status gives it while nothing runs.
 */
import { errorText } from '../../../base/error-text.ts';
import type { SimulationStartRequest, SimulationStatus } from '../../../bridge/build-operations.ts';
import type { HostResult } from '../../../bridge/host-result.ts';
import type { LogLevel, LogMessage } from '../../../bridge/log-operations.ts';
import type { ProcessRunResult } from '../../../platform/processes/processes.ts';
import type { UserLog } from '../user-log.ts';
import { resolveExecutablePath } from './executable-path.ts';
import { formatExitCode, isCrashExitCode } from './exit-codes.ts';
import type { SimulationRunner } from './simulation-runner.ts';

/** Starts and stops the simulator, and tells the user what becomes of it. */
export class SimulationService {
  readonly #runner: SimulationRunner;
  readonly #log: UserLog;
  /**
   * Survives until a start gets past the checks of mode and running simulator. A stop by the user
   * sets none.
   */
  #ended?: LogMessage;

  constructor(runner: SimulationRunner, log: UserLog) {
    this.#runner = runner;
    this.#log = log;
  }

  getStatus(): SimulationStatus {
    if (!this.#runner.isRunning()) {
      return { isRunning: false, ...(this.#ended && { ended: this.#ended }) };
    }
    return { isRunning: true, mode: 'process', executablePath: this.#runner.getExecutablePath() };
  }

  start({ projectPath, mode = 'process', generationStrategy }: SimulationStartRequest): HostResult {
    if (mode !== 'process') {
      this.#log('warn', { messageKey: 'logs.simulation.dllModeUnsupported' });
      return { success: false, error: 'DLL simulation mode is not supported yet' };
    }
    if (this.#runner.isRunning()) {
      this.#log('warn', { messageKey: 'logs.simulation.alreadyRunning' });
      return { success: false, error: 'simulation already running' };
    }
    this.#ended = undefined;
    this.#log('info', { messageKey: 'logs.simulation.start' });
    const executablePath = resolveExecutablePath(projectPath);
    if (!executablePath) {
      this.#log('error', { messageKey: 'logs.simulation.notBuilt' });
      const error = 'simulator.exe not found. Please build the project first.';
      return { success: false, error };
    }
    if (this.#runner.lacksDisplay()) {
      this.#tellWhy('warn', { messageKey: 'logs.simulation.noDisplay' });
      return {
        success: false,
        error: 'this machine has no display for the window of the simulator',
      };
    }
    // Any strategy but 'performance', a missing one included, gets the resource messages.
    const advice = generationStrategy === 'performance' ? performanceAdvice : resourceAdvice;
    // The runner throws at once when its launcher is missing. A process that fails to spawn is
    // told through `onEnd` instead.
    try {
      this.#runner.start({
        executablePath,
        // Called from a promise at the earliest, so the line about the start is logged before the
        // one about the end.
        onEnd: (result) => this.#tellEnd(result, advice.crashed),
        // Only logged, not kept as a reason: the simulator still runs and may recover.
        onHang: () => this.#log('error', { messageKey: advice.hung }),
      });
    } catch (error) {
      this.#log('error', { messageKey: 'logs.simulation.failed' });
      return { success: false, error: errorText(error) };
    }
    const messageParams = { path: executablePath };
    this.#log('info', { messageKey: 'logs.simulation.started', messageParams });
    return { success: true };
  }

  stop(): HostResult {
    if (!this.#runner.stop()) {
      this.#log('warn', { messageKey: 'logs.simulation.notRunning' });
      return { success: false, error: 'simulation is not running' };
    }
    this.#log('info', { messageKey: 'logs.simulation.stopped' });
    return { success: true };
  }

  /**
   * The order matters. A cancelled run was already logged by the stop, and an error goes before
   * the exit code, which may be missing then. Without a code, as after a signal, the user reads
   * 'unknown'.
   */
  #tellEnd({ exitCode, cancelled, error }: ProcessRunResult, crashedKey: string): void {
    if (cancelled) return;
    if (error) {
      this.#tellWhy('error', { message: error });
    } else if (isCrashExitCode(exitCode)) {
      const messageParams = { code: formatExitCode(exitCode) };
      this.#tellWhy('error', { messageKey: crashedKey, messageParams });
    } else {
      const messageParams = { code: exitCode ?? 'unknown' };
      this.#tellWhy('info', { messageKey: 'logs.simulation.exited', messageParams });
    }
  }

  /**
   * For reasons that the status should go on giving after the log line.
   */
  #tellWhy(level: LogLevel, reason: LogMessage): void {
    this.#log(level, reason);
    this.#ended = reason;
  }
}

// The strategies run out of memory at different moments, so what helps differs too.
const performanceAdvice = {
  crashed: 'logs.simulation.crashedPerformance',
  hung: 'logs.simulation.hungPerformance',
};
const resourceAdvice = {
  crashed: 'logs.simulation.crashedResource',
  hung: 'logs.simulation.hungResource',
};
