import { type ChildProcess, fork } from 'node:child_process';
import {
  endLeftovers,
  endWithHost,
  ownProcessTree,
} from '../../platform/processes/process-tree.ts';

/** Starts a process with these variables on top of the host's own. */
export type ForkWorker = (env: Readonly<Record<string, string>>) => ChildProcess;

export const forkWorker =
  (entry: string): ForkWorker =>
  (env) => {
    const worker = fork(entry, [], {
      env: { ...process.env, ...env },
      ...ownProcessTree,
      // A project's own code must not take what the user types, nor fill the host's console.
      stdio: ['ignore', 'ignore', 'inherit', 'ipc'],
      // Frames and 64-bit handles arrive as they are.
      serialization: 'advanced',
    });
    // One that is caught in a loop doesn't notice that the host has gone.
    endWithHost(worker);
    // The project's code may have started others.
    worker.once('exit', () => endLeftovers(worker));
    return worker;
  };
