/*
 * Runs the simulator's executable as a windowed child process, directly or through the machine's
 * launcher, and keeps the run until its result settles. A start first sets up the process and its
 * hang watch, then records both as the active run that status questions and a stop rely on. When
 * the result settles, the watch ends and the run is cleared before the callers are told. Nothing
 * in a start looks for an earlier run, so callers ask first whether one is active.
 */
import { existsSync } from 'node:fs';
import { dirname } from 'node:path';
import type {
  Processes,
  ProcessRunResult,
  RunningProcess,
} from '../../../platform/processes/processes.ts';
import type { BuildMachine } from '../build-machine.ts';
import { exitCodeUnderWine } from './exit-codes.ts';

interface SimulationRun {
  readonly executablePath: string;
  readonly onEnd: (result: ProcessRunResult) => void;
  readonly onHang: () => void;
}

/** The one simulator that runs, if any. */
export class SimulationRunner {
  readonly #processes: Processes;
  readonly #machine: BuildMachine;
  readonly #onChange: (isRunning: boolean) => void;
  #active?: ActiveSimulation;

  constructor(
    processes: Processes,
    machine: BuildMachine,
    onChange: (isRunning: boolean) => void = () => {},
  ) {
    this.#processes = processes;
    this.#machine = machine;
    this.#onChange = onChange;
  }

  isRunning(): boolean {
    return this.#active !== undefined;
  }

  getExecutablePath(): string | undefined {
    return this.#active?.executablePath;
  }

  /** Wine ends without one, the first time after a while, and says so nowhere that the user looks. */
  lacksDisplay(): boolean {
    // An empty variable counts as a missing one. Without a launcher no display is asked for.
    const { DISPLAY, WAYLAND_DISPLAY } = process.env;
    return this.#machine.launcher !== undefined && !DISPLAY && !WAYLAND_DISPLAY;
  }

  start({ executablePath, onEnd, onHang }: SimulationRun): void {
    const { launcher, installHint } = this.#machine;
    if (launcher && !existsSync(launcher)) throw new Error(`${launcher} not found${installHint}`);
    const program = launcher
      ? { file: launcher, args: [executablePath] }
      : { file: executablePath };
    const command = { ...program, cwd: dirname(executablePath) };
    const process = this.#processes.run(command, { isWindowed: true });
    const endWatch = this.#watchForHang(process, onHang);
    this.#active = { process, executablePath, endWatch };
    this.#onChange(true);
    // The run is cleared before the callbacks, so whoever asks in them whether a simulator runs
    // hears no.
    void process.result.then((result) => {
      endWatch();
      this.#active = undefined;
      this.#onChange(false);
      onEnd(launcher ? { ...result, exitCode: exitCodeUnderWine(result.exitCode) } : result);
    });
  }

  /** Answers whether there was anything to stop. */
  stop(): boolean {
    // Cancelling leaves the run active until its result settles, so a new start has to wait for
    // that.
    this.#active?.endWatch();
    this.#active?.process.cancel();
    return this.#active !== undefined;
  }

  #watchForHang({ pid }: RunningProcess, onHang: () => void): () => void {
    const { taskList } = this.#machine;
    // The empty function lets callers end the watch in the same way where there is none.
    if (pid === undefined || !taskList) return () => {};
    return watchForHang(() => isHungProcess(pid, taskList, this.#processes), onHang);
  }
}

interface ActiveSimulation {
  readonly process: RunningProcess;
  readonly executablePath: string;
  readonly endWatch: () => void;
}

const hangPollMs = 500;
/** One may hit a program that is busy for a moment. */
const probesForHang = 2;

/** Calls back once, when a program has stopped responding. Answers the function that ends it. */
function watchForHang(isHung: () => Promise<boolean>, onHang: () => void): () => void {
  let hits = 0;
  let isProbing = false;
  let isOver = false;
  const end = () => {
    isOver = true;
    clearInterval(timer);
  };
  const probe = async () => {
    // A probe may take up to 3000 ms, six ticks of the timer. Skipping those keeps the hits a
    // count of successive answers.
    if (isProbing) return;
    isProbing = true;
    hits = (await isHung()) ? hits + 1 : 0;
    isProbing = false;
    // The simulator may have ended while the probe was waiting, and then its answer no longer
    // counts.
    if (isOver || hits < probesForHang) return;
    end();
    onHang();
  };
  const timer = setInterval(() => void probe(), hangPollMs).unref();
  return end;
}

/** Asks Windows, which watches the windows itself. */
async function isHungProcess(
  pid: number,
  taskList: string,
  processes: Processes,
): Promise<boolean> {
  const filters = ['/FI', `PID eq ${pid}`, '/FI', 'STATUS eq NOT RESPONDING'];
  const command = { file: taskList, args: [...filters, '/FO', 'CSV', '/NH'] };
  const { exitCode, stdout } = await processes.run(command, { timeoutMs: 3000 }).result;
  // The quotes and commas make the match a whole field: 12 is not found in a row for 123.
  return exitCode === 0 && stdout.includes(`,"${pid}",`);
}
