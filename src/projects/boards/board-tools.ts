import { existsSync } from 'node:fs';
import { dirname, join } from 'node:path';
import type { Folders } from '../../platform/folders/folders.ts';
import type { Processes } from '../../platform/processes/processes.ts';

export interface BoardToolContext {
  readonly folders: Pick<Folders, 'shipped'>;
  readonly processes: Processes;
  /** Where the application's own version of a tool lies, a script for Node. */
  readonly ownTool: (name: 'ui-sync' | 'vostrel') => string;
}

/** Runs to the end, or throws with what the tool has to say. */
export type BoardTool = (...args: readonly string[]) => Promise<void>;

/** Puts a project's user interface into the board's project. */
export const findUiSync = (context: BoardToolContext): BoardTool | undefined =>
  findTool(context, 'ui_sync', 'ui_sync.exe', context.ownTool('ui-sync'));

/** Makes a CMake project of the board's own one. */
export const findVostrel = (context: BoardToolContext): BoardTool | undefined =>
  findTool(context, 'vostrel', join('vostrel', 'vostrel.exe'), context.ownTool('vostrel'));

/** A tool that was shipped for the boards goes before the application's own. */
function findTool(
  { folders, processes }: BoardToolContext,
  name: string,
  shippedPath: string,
  ownPath: string,
): BoardTool | undefined {
  const program = join(folders.shipped, 'tools', shippedPath);
  if (existsSync(program)) return (...args) => run(program, args);
  if (existsSync(ownPath)) return (...args) => run(process.execPath, [ownPath, ...args]);
  return undefined;

  async function run(file: string, args: readonly string[]): Promise<void> {
    const command = { file, args, cwd: dirname(file) };
    const { exitCode, signal, stderr, error } = await processes.run(command, {
      timeoutMs: boardToolTimeoutMs,
    }).result;
    if (exitCode === 0 && !error) return;
    const detail = stderr.trim().split(/\r?\n/).slice(-3).join(' ');
    throw new Error(`${name} failed: ${detail || (error ?? `ended with ${exitCode ?? signal}`)}`);
  }
}

const boardToolTimeoutMs = 120_000;
