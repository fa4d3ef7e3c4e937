import { type ChildProcess, fork } from 'node:child_process';

/** Starts a process with these variables on top of the host's own. */
export type ForkWorker = (env: Readonly<Record<string, string>>) => ChildProcess;

export const forkWorker =
  (entry: string): ForkWorker =>
  (env) => {
    const worker = fork(entry, [], {
      env: { ...process.env, ...env },
      // Frames and 64-bit handles arrive as they are.
      serialization: 'advanced',
    });
    // One that is caught in a loop doesn't notice that the host has gone.
    const end = () => worker.kill('SIGKILL');
    process.once('exit', end);
    worker.once('exit', () => process.off('exit', end));
    return worker;
  };
