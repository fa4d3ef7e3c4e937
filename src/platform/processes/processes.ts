import type { HostResult } from '../../bridge/host-result.ts';

/** Starts other programs. No shell is involved, so arguments arrive as they are. */
export interface Processes {
  run(command: Command, options?: RunOptions): RunningProcess;
  /** Starts a program that lives on its own, such as a code editor. Answers once it has started. */
  startDetached(command: Command): Promise<HostResult>;
}

export interface Command {
  readonly file: string;
  readonly args?: readonly string[];
  readonly cwd?: string;
  /** Laid over the host's own environment; an undefined value removes a variable. */
  readonly env?: Readonly<Record<string, string | undefined>>;
}

export interface RunOptions {
  /** The whole process tree is ended when it takes longer. */
  readonly timeoutMs?: number;
  /** Called with each line as it comes, without its line end. */
  readonly onLine?: (line: string, stream: OutputStream) => void;
  /** For a program with a window of its own that may run for hours: what it prints is not kept. */
  readonly isWindowed?: boolean;
}

export type OutputStream = 'stdout' | 'stderr';

export interface RunningProcess {
  /** Absent when it could not start. */
  readonly pid?: number;
  /** Never rejects. */
  readonly result: Promise<ProcessRunResult>;
  /** Ends the process with everything that it started. */
  cancel(): void;
}

export interface ProcessRunResult {
  /** Absent when it did not start or was ended by a signal. */
  readonly exitCode?: number;
  readonly signal?: string;
  readonly stdout: string;
  readonly stderr: string;
  readonly cancelled: boolean;
  /** Why it did not start, or that it took too long. */
  readonly error?: string;
}
