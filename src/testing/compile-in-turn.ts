import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import type { Command } from '../platform/processes/processes.ts';

/**
 * A compiler command that waits until no other test file compiles. All processors are taken by one,
 * and the next one finds in the compiler's cache what both need, which is most of LVGL.
 */
export function inTurn(command: Command): Command {
  if (process.platform !== 'linux') return command;
  const cache = join(process.cwd(), 'node_modules/.cache');
  mkdirSync(cache, { recursive: true });
  const { file, args = [] } = command;
  return { ...command, file: '/usr/bin/flock', args: [join(cache, 'compiling'), file, ...args] };
}
