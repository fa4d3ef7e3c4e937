import { type ChildProcess, execFile } from 'node:child_process';
import { join } from 'node:path';

const isWindows = process.platform === 'win32';
// By its name alone Windows would look for it in the working folder first.
const taskkill = join(process.env.SystemRoot ?? 'C:\\Windows', 'System32', 'taskkill.exe');

/** For `spawn`: a process group of its own on Linux. Windows knows parents and children without. */
export const ownProcessTree = { detached: !isWindows } as const;

/** Ends a process that was started with `ownProcessTree`, and everything that it started. */
export function endProcessTree(child: ChildProcess): void {
  if (child.pid === undefined) return;
  if (isWindows) {
    // taskkill finds the tree by its head, so the head itself may only go afterwards.
    const args = ['/pid', String(child.pid), '/T', '/F'];
    execFile(taskkill, args, { windowsHide: true }, () => child.kill());
  } else {
    killGroup(child.pid);
  }
}

function killGroup(id: number): void {
  try {
    process.kill(-id, 'SIGKILL');
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'ESRCH') throw error;
  }
}
