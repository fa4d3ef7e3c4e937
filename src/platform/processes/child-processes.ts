import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { statSync } from 'node:fs';
import { isAbsolute, join } from 'node:path';
import { createInterface } from 'node:readline';
import type { Readable } from 'node:stream';
import { errorText } from '../../base/error-text.ts';
import { endProcessTree, endWithHost, ownProcessTree } from './process-tree.ts';
import type {
  Command,
  Processes,
  ProcessRunResult,
  RunningProcess,
  RunOptions,
} from './processes.ts';

// A broken tool may print for ever.
const maxKeptCharacters = 50_000_000;

export const childProcesses: Processes = {
  run(command, options = {}) {
    try {
      const child = spawn(programPath(command.file), command.args ?? [], {
        ...placeOf(command),
        ...ownProcessTree,
        windowsHide: !options.isWindowed,
        stdio: ['ignore', ...outputs(options)],
      });
      // A simulator is the user's, but nobody waits for a tool any more.
      if (!options.isWindowed) endWithHost(child);
      return follow(child, options);
    } catch (error) {
      // Some failures to start are thrown, such as a command line that is too long.
      return notStarted(errorText(error));
    }
  },

  async startDetached(command) {
    try {
      const child = spawn(programPath(command.file), command.args ?? [], {
        ...placeOf(command),
        detached: true,
        stdio: 'ignore',
      });
      await once(child, 'spawn');
      child.unref();
      return { success: true };
    } catch (error) {
      return { success: false, error: errorText(error) };
    }
  },
};

const placeOf = ({ cwd, env }: Command) => ({ cwd, env: { ...process.env, ...env } });

const outputs = ({ isWindowed }: RunOptions): ('ignore' | 'pipe')[] =>
  isWindowed ? ['ignore', 'ignore'] : ['pipe', 'pipe'];

function notStarted(error: string): RunningProcess {
  return {
    result: Promise.resolve({ stdout: '', stderr: '', cancelled: false, error }),
    cancel() {},
  };
}

function follow(child: ChildProcess, { timeoutMs, onLine }: RunOptions): RunningProcess {
  const stdout = collect(child.stdout, onLine && ((line) => onLine(line, 'stdout')));
  const stderr = collect(child.stderr, onLine && ((line) => onLine(line, 'stderr')));
  let isOver = false;
  let ending: Partial<ProcessRunResult> = {};

  const end = (reason: Partial<ProcessRunResult>) => {
    if (isOver) return;
    ending = reason;
    endProcessTree(child);
    // A program that left the tree may still hold these open, and the result waits for them.
    child.stdout?.destroy();
    child.stderr?.destroy();
  };
  const timer =
    timeoutMs && setTimeout(() => end({ error: `took longer than ${timeoutMs} ms` }), timeoutMs);

  const result = new Promise<ProcessRunResult>((resolve) => {
    const settle = (outcome: Partial<ProcessRunResult>) => {
      isOver = true;
      clearTimeout(timer);
      resolve({ stdout: stdout(), stderr: stderr(), cancelled: false, ...outcome, ...ending });
    };
    child.once('close', (exitCode, signal) =>
      settle({ exitCode: exitCode ?? undefined, signal: signal ?? undefined }),
    );
    child.on('error', (error) => {
      if (child.pid === undefined) settle({ error: error.message });
    });
  });
  return { pid: child.pid, result, cancel: () => end({ cancelled: true }) };
}

/** Hands on every line and gives back a function that answers the whole text. */
function collect(output: Readable | null, onLine?: (line: string) => void): () => string {
  const chunks: string[] = [];
  let length = 0;
  output?.setEncoding('utf8').on('data', (chunk: string) => {
    length += chunk.length;
    if (length <= maxKeptCharacters) chunks.push(chunk);
  });
  if (output && onLine) createInterface({ input: output, crlfDelay: Infinity }).on('line', onLine);
  return () => chunks.join('');
}

/**
 * What to start for the name of a program. Windows would look into the working folder before the
 * search path, and a project that came from elsewhere may bring an `explorer.exe` of its own.
 */
function programPath(name: string): string {
  if (process.platform !== 'win32' || /[/\\]/.test(name)) return name;
  const path = (process.env.PATH ?? '')
    .split(';')
    .filter(isAbsolute)
    .map((folder) => join(folder, name.includes('.') ? name : `${name}.exe`))
    .find((path) => statSync(path, { throwIfNoEntry: false })?.isFile());
  if (!path) throw new Error(`ENOENT: this program is not installed: ${name}`);
  return path;
}
