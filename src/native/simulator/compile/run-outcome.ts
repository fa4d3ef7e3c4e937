import type { ProcessRunResult } from '../../../platform/processes/processes.ts';

/** A program may end well while it is being cancelled. Nothing follows on it all the same. */
export const succeeded = ({ exitCode, error, cancelled }: ProcessRunResult): boolean =>
  exitCode === 0 && error === undefined && !cancelled;

export const hasFailed = (result: ProcessRunResult): boolean =>
  !result.cancelled && !succeeded(result);

/** The outcome of the later run with the output of both. */
export const joinRuns = (earlier: ProcessRunResult, later: ProcessRunResult): ProcessRunResult => ({
  ...later,
  stdout: earlier.stdout + later.stdout,
  stderr: earlier.stderr + later.stderr,
});

/** The outcome when nothing was started. */
export const notRun = (error?: string): ProcessRunResult => ({
  stdout: '',
  stderr: '',
  cancelled: false,
  error,
});
