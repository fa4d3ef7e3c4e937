import {
  appendFileSync,
  existsSync,
  mkdirSync,
  readdirSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { join } from 'node:path';
import { nowMs } from '../../base/clock.ts';

// One file a day, a further one when it is full, and a marker that only an orderly end removes.

const logFileMaxBytes = 20 * 1024 * 1024;
const logFileName = /^app-\d{4}-\d{2}-\d{2}(\.\d+)?\.log$/;
const dayMs = 24 * 60 * 60 * 1000;

export function ensureLogDir(dir: string): void {
  mkdirSync(dir, { recursive: true });
}

/** The local date, as in file names. */
function dateStamp(date: Date): string {
  const month = String(date.getMonth() + 1).padStart(2, '0');
  const day = String(date.getDate()).padStart(2, '0');
  return `${date.getFullYear()}-${month}-${day}`;
}

export function currentLogFile(dir: string, now: Date): string {
  const name = join(dir, `app-${dateStamp(now)}`);
  let file = `${name}.log`;
  for (let number = 1; isFull(file); number++) file = `${name}.${number}.log`;
  return file;
}

function isFull(file: string): boolean {
  const size = statSync(file, { throwIfNoEntry: false })?.size ?? 0;
  return size >= logFileMaxBytes;
}

export function appendLine(file: string, line: string): void {
  appendFileSync(file, `${line}\n`);
}

export function listLogFiles(dir: string): string[] {
  if (!existsSync(dir)) return [];
  return readdirSync(dir)
    .filter((name) => logFileName.test(name))
    .map((name) => join(dir, name));
}

export function pruneOldLogs(dir: string, days: number): void {
  const oldest = nowMs() - days * dayMs;
  for (const file of listLogFiles(dir)) {
    ignoreErrors(() => {
      if (statSync(file).mtimeMs < oldest) rmSync(file);
    });
  }
}

const crashMarkerPath = (dir: string): string => join(dir, '.crash-marker');

export const hasCrashMarker = (dir: string): boolean => existsSync(crashMarkerPath(dir));

export function writeCrashMarker(dir: string): void {
  ignoreErrors(() => writeFileSync(crashMarkerPath(dir), '1'));
}

export function clearCrashMarker(dir: string): void {
  ignoreErrors(() => rmSync(crashMarkerPath(dir), { force: true }));
}

/** For work whose failure must not keep the application from running. */
export function ignoreErrors(work: () => void): void {
  try {
    work();
  } catch {
    // Where should it be told, if not here?
  }
}
