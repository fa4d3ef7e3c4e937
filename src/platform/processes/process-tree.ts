import { type ChildProcess, execFile } from 'node:child_process';
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

const isWindows = process.platform === 'win32';
// By its name alone Windows would look for it in the working folder first.
const taskkill = join(process.env.SystemRoot ?? 'C:\\Windows', 'System32', 'taskkill.exe');

/** For `spawn`: a session of its own on Linux. Windows knows parents and children without. */
export const ownProcessTree = { detached: !isWindows } as const;

/** Ends a process that was started with `ownProcessTree`, and everything that it started. */
export function endProcessTree(child: ChildProcess): void {
  if (child.pid === undefined) return;
  if (isWindows) {
    // taskkill finds the tree by its head, so the head itself may only go afterwards.
    const args = ['/pid', String(child.pid), '/T', '/F'];
    execFile(taskkill, args, { windowsHide: true }, () => child.kill());
  } else {
    endSession(child.pid);
  }
}

/** Ends what a process has left behind. Windows no longer knows whose it was. */
export function endLeftovers({ pid }: ChildProcess): void {
  if (pid !== undefined && !isWindows) endSession(pid);
}

const treesOfHost = new Set<ChildProcess>();

/** Ends it with the host, also when nobody was left to stop it. */
export function endWithHost(child: ChildProcess): void {
  if (treesOfHost.size === 0) process.once('exit', endAll);
  treesOfHost.add(child);
  child.once('exit', () => {
    treesOfHost.delete(child);
    if (treesOfHost.size === 0) process.off('exit', endAll);
  });
}

function endAll(): void {
  for (const child of treesOfHost) {
    // The host has no time left to wait for taskkill.
    if (isWindows) child.kill();
    else endProcessTree(child);
  }
}

function endSession(session: number): void {
  kill(-session);
  // Ninja gives each compiler a group of its own. The session stays the same.
  for (const id of processesOfSession(session)) kill(id);
}

function processesOfSession(session: number): readonly number[] {
  return readdirSync('/proc')
    .map(Number)
    .filter((id) => id > 0 && sessionOf(id) === session);
}

function sessionOf(id: number): number | undefined {
  try {
    const line = readFileSync(`/proc/${id}/stat`, 'utf8');
    // The program's name before it may hold anything: state, parent, group, session.
    return Number(line.slice(line.lastIndexOf(')') + 2).split(' ')[3]);
  } catch {
    return undefined;
  }
}

function kill(id: number): void {
  try {
    process.kill(id, 'SIGKILL');
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'ESRCH') throw error;
  }
}
