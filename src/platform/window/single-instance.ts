import { once } from 'node:events';
import { mkdir, open, rm, stat } from 'node:fs/promises';
import { connect, createServer, type Socket } from 'node:net';
import { join } from 'node:path';
import { text } from 'node:stream/consumers';
import { setTimeout as sleep } from 'node:timers/promises';
import { nowMs } from '../../base/clock.ts';
import { listenAt, privateAddress } from '../server/private-address.ts';
import type { Launch } from './launch-arguments.ts';

/**
 * True for the first start with this user data: it hears of all later ones. False for those: their
 * launch has been handed over, and they have nothing left to do.
 */
export async function becomeOnlyInstance(
  userData: string,
  launch: Launch,
  onSecondStart: (launch: Launch) => void,
): Promise<boolean> {
  const folder = join(userData, 'instance');
  // Nobody else may send a launch to this user's instance.
  await mkdir(folder, { recursive: true, mode: 0o700 });
  const address = privateAddress(folder);
  return withStartLock(join(folder, 'lock'), async () => {
    if (await handOver(address, launch)) return false;
    await listenAt(address, launchServer(onSecondStart));
    return true;
  });
}

/** Tells the running instance of this launch. False when nobody listens. */
async function handOver(address: string, launch: Launch): Promise<boolean> {
  const socket = connect(address);
  try {
    await once(socket, 'connect');
    socket.end(JSON.stringify(launch));
    await once(socket, 'finish');
    return true;
  } catch {
    return false;
  }
}

const launchServer = (onSecondStart: (launch: Launch) => void) =>
  createServer(async (socket) => {
    const launch = await readLaunch(socket);
    if (launch) onSecondStart(launch);
  });

/** What another start has handed over. None when it has ended in the middle of that. */
async function readLaunch(socket: Socket): Promise<Launch | undefined> {
  try {
    return JSON.parse(await text(socket)) as Launch;
  } catch {
    return undefined;
  }
}

const lockLifeMs = 5000;

/** Two starts at the same moment would both find nobody and both take the address. */
async function withStartLock<T>(lock: string, work: () => Promise<T>): Promise<T> {
  const patientUntil = nowMs() + lockLifeMs;
  while (!(await takeLock(lock, patientUntil))) await sleep(20);
  try {
    return await work();
  } finally {
    await rm(lock, { force: true });
  }
}

async function takeLock(lock: string, patientUntil: number): Promise<boolean> {
  try {
    await (await open(lock, 'wx')).close();
    return true;
  } catch (error) {
    const { code } = error as NodeJS.ErrnoException;
    // So Windows answers for a file that is deleted as soon as a virus scanner lets go of it.
    if (code === 'EPERM' && process.platform === 'win32' && nowMs() < patientUntil) return false;
    if (code !== 'EEXIST') throw error;
    const taken = await stat(lock).catch(() => undefined);
    // Whoever took it has crashed meanwhile, or the clock has been set back since.
    if (taken && Math.abs(nowMs() - taken.mtimeMs) > lockLifeMs) await rm(lock, { force: true });
    return false;
  }
}
