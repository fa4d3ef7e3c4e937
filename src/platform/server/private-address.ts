import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { openSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import type { Server } from 'node:net';
import { join } from 'node:path';
import { sameFileKey } from '../files/same-file.ts';

/**
 * Where the program listens that has this folder. When nobody else may enter the folder, nobody
 * else reaches it. But on Windows another user can listen there while it is closed.
 */
export function privateAddress(folder: string): string {
  if (process.platform === 'win32') {
    const name = createHash('sha256').update(sameFileKey(folder)).digest('hex').slice(0, 32);
    return `\\\\.\\pipe\\tarnwick-${name}`;
  }
  const path = join(folder, 'socket');
  // The system cuts a longer one off, and two folders could share what is left.
  const isShort = Buffer.byteLength(path) <= longestSocketPath;
  return isShort ? path : `/proc/self/fd/${openSync(folder, 'r')}/socket`;
}

const longestSocketPath = 107;

export async function listenAt(address: string, server: Server): Promise<void> {
  // What a crash has left there would be in the way.
  if (process.platform !== 'win32') await rm(address, { force: true });
  server.listen(address);
  await once(server, 'listening');
}
