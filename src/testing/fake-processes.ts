/*
 * Runs programs as functions that get the command and tell how it ended. run returns at once, and
 * its result settles with the script's outcome or with the cancel, whichever comes first;
 * startDetached waits for the script and reports success or the error. Both note the command
 * before the script sees it.
 */
import type {
  Command,
  OutputStream,
  Processes,
  ProcessRunResult,
  RunOptions,
} from '../platform/processes/processes.ts';

/** What a program does: exit code 0 and no output unless told otherwise. A promise keeps it running. */
export type ProcessScript = (
  command: Command,
) => Partial<ProcessRunResult> | Promise<Partial<ProcessRunResult>>;

export interface FakeProcesses extends Processes {
  readonly started: readonly Command[];
}

export function fakeProcesses(script: ProcessScript = () => ({})): FakeProcesses {
  const started: Command[] = [];
  return {
    started,
    run(command, options = {}) {
      started.push(command);
      const { promise: cancelling, resolve: cancel } = whenCancelled();
      const finishing = Promise.resolve(script(command)).then((outcome) => {
        printLines(outcome, options);
        // An error leaves the exit code undefined, unless the outcome names one, as it is spread
        // last.
        return { exitCode: outcome.error ? undefined : 0, ...silent, ...outcome };
      });
      return { pid: started.length, result: Promise.race([cancelling, finishing]), cancel };
    },
    async startDetached(command) {
      started.push(command);
      const { error } = await script(command);
      return error ? { success: false, error } : { success: true };
    },
  };
}

const silent = { stdout: '', stderr: '', cancelled: false };

function whenCancelled() {
  let resolve = () => {};
  const promise = new Promise<ProcessRunResult>((settle) => {
    resolve = () => settle({ ...silent, signal: 'SIGKILL', cancelled: true });
  });
  // A promise runs its executor at once, so resolve is already the settling function here.
  return { promise, resolve };
}

function printLines(outcome: Partial<ProcessRunResult>, { onLine }: RunOptions): void {
  for (const stream of ['stdout', 'stderr'] satisfies OutputStream[]) {
    // The dot stops at line ends and needs a character, so "a\n\nb" gives a and b without the
    // empty line.
    const lines = outcome[stream]?.match(/.+/g) ?? [];
    for (const line of lines) onLine?.(line, stream);
  }
}
