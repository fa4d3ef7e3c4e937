/*
 * Drives `AppLogService` on real temporary folders with a stopped clock, so that file names and
 * time stamps are known in advance. Passing the `userData` of an earlier service to `aLog` plays
 * the next run on the same machine. `write` appends in the background, so tests that use it await
 * `clearCrashMarkerOnGracefulExit` before they read the file; `writeSync` needs no such wait.
 */
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  truncateSync,
  utimesSync,
  writeFileSync,
} from 'node:fs';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { replaceClock } from '../../base/clock.ts';
import type { LogEntry } from '../../bridge/log-operations.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { AppLogService } from './app-log-service.ts';
import { pushLog, replaceAppLog } from './push-log.ts';

/**
 * Months count from zero, so this is 4 March 2027. It is local time, as is the date in the log
 * file's name.
 */
const now = new Date(2027, 2, 4, 12, 30);

function aLog(userData = aTempFolder()) {
  // `replaceClock` returns the function that restores the clock, and it runs even when the test
  // fails.
  onTestFinished(replaceClock(() => now.getTime()));
  const about = { version: '0.1.0', shellVersion: 'chromium', runtimeVersion: '20.0.0' };
  const log = new AppLogService(userData, () => about);
  const dir = log.getLogDir();
  const file = join(dir, 'app-2027-03-04.log');
  // Reads the file anew at each call. Without `trim` the final line break would leave an empty
  // last line, which `JSON.parse` rejects.
  const lines = () =>
    readFileSync(file, 'utf8')
      .trim()
      .split('\n')
      .map((line): unknown => JSON.parse(line));
  return { log, userData, dir, file, lines };
}

const entry = (message: string) =>
  ({ level: 'info', source: 'app', proc: 'main', message }) as const;

test('a run starts with its banner, once, and keeps its entries in order', async () => {
  const { log, userData, lines } = aLog();
  log.init();
  log.init();
  for (const message of ['one', 'two', 'three']) log.write(entry(message));
  await log.clearCrashMarkerOnGracefulExit();

  const ts = now.toISOString();
  const banner = [
    'Tarnwick 0.1.0 startup',
    'Shell chromium / Browser unknown / Node 20.0.0',
    expect.stringMatching(/^Platform /),
    `userData: ${userData}`,
    'Previous run exited normally',
  ];
  const [first, ...others] = lines() as { message: string }[];
  expect(first?.message.split(' | ')).toEqual(banner);
  expect(others).toEqual(['one', 'two', 'three'].map((text) => ({ ts, ...entry(text) })));
});

test('a run that did not end in order is told to the next one', async () => {
  const { log: crashed, userData } = aLog();
  // This run never clears its marker, which is all that a crash leaves behind for the next `init`
  // to find.
  crashed.init();

  const { log, lines } = aLog(userData);
  log.init();
  expect(log.hadCrashOnLastRun()).toBe(true);
  expect(lines().at(-1)).toMatchObject({
    message: expect.stringContaining('Previous run did not clear crash-marker'),
  });
  await log.clearCrashMarkerOnGracefulExit();

  const { log: third } = aLog(userData);
  third.init();
  expect(third.hadCrashOnLastRun()).toBe(false);
});

test('a full file is followed by the first free one of the day', () => {
  const { log, dir, file } = aLog();
  const limit = 20 * 1024 * 1024;
  mkdirSync(dir);
  writeFileSync(file, '');
  writeFileSync(join(dir, 'app-2027-03-04.2.log'), '');

  // Stretches the empty file to one byte below the limit. The size is checked before an entry is
  // written, not after, so the first entry still goes in and takes the file past the limit, and
  // the second needs another file. Number 2 exists already, but the search counts up from 1 and
  // stops at the first file that is not full.
  truncateSync(file, limit - 1);
  log.writeSync(entry('still fits'));
  log.writeSync(entry('too late'));

  expect(readFileSync(join(dir, 'app-2027-03-04.1.log'), 'utf8')).toContain('too late');
  // Skips the zero bytes that the stretching put in front of the entry.
  expect(
    readFileSync(file)
      .subarray(limit - 1)
      .toString(),
  ).toContain('still fits');
});

test('at the start, log files of more than two weeks go; other files are left alone', () => {
  const { log, dir } = aLog();
  // One day beyond the 14 that are kept. The age is taken from the modification time, hence
  // `utimesSync` below; the name only decides whether a file is a log file at all.
  // "app-2027-2-17.log" is just as old but stays, because its month has one digit.
  const old = new Date(now.getTime() - 15 * 24 * 60 * 60 * 1000);
  mkdirSync(dir);
  for (const name of [
    'app-2027-02-17.log',
    'app-2027-02-17.1.log',
    'app-2027-2-17.log',
    'my.txt',
  ]) {
    writeFileSync(join(dir, name), '');
    utimesSync(join(dir, name), old, old);
  }

  log.init();

  // The marker and the file of the day were made by `init` itself.
  expect(readdirSync(dir).sort()).toEqual([
    '.crash-marker',
    'app-2027-03-04.log',
    'app-2027-2-17.log',
    'my.txt',
  ]);
});

test('a log that cannot be written disturbs nobody', async () => {
  const { log, userData, dir } = aLog();
  // A plain file where the folder belongs makes creating the folder, appending and setting the
  // marker all fail.
  writeFileSync(join(userData, 'logs'), 'in the way');
  log.init();
  log.write(entry('lost'));
  await log.clearCrashMarkerOnGracefulExit();
  expect(readFileSync(dir, 'utf8')).toBe('in the way');
  expect(existsSync(join(dir, '.crash-marker'))).toBe(false);
});

test('an access token does not reach the file', () => {
  const { log, lines } = aLog();
  log.init();
  // Sixteen hex digits four times over make the 64 by which a token is recognised without "Bearer"
  // in front.
  const token = '0123456789abcdef'.repeat(4);
  log.writeSync(entry(`401 for "Bearer a.b-c", token ${token}`));
  // The masking works on the finished JSON text, so this also shows that the quotes survive and
  // the line can still be parsed.
  expect(lines().at(-1)).toMatchObject({ message: '401 for "Bearer ***", token ***' });
});

test('what a service reports reaches the log panel and the file', async () => {
  const { log, lines } = aLog();
  log.init();
  onTestFinished(replaceAppLog(log));
  const shown: LogEntry[] = [];
  const window = { send: (_event: 'onLogEntry', pushed: LogEntry) => void shown.push(pushed) };

  const message = { messageKey: 'logs.project.openSuccess', messageParams: { name: 'demo' } };
  pushLog(window, 'info', 'project', message);
  // Without a window the entry still has to reach the file, so it appears below in the lines but
  // not in `shown`.
  pushLog(undefined, 'info', 'project', { message: 'nobody is looking' });
  await log.clearCrashMarkerOnGracefulExit();

  const pushed = { level: 'info', source: 'project', timestamp: now.getTime() };
  const ts = now.toISOString();
  expect(shown).toEqual([{ ...pushed, ...message }]);
  // The first line is the banner.
  expect(lines().slice(1)).toEqual([
    { ts, ...pushed, ...message, proc: 'main' },
    { ts, ...pushed, message: 'nobody is looking', proc: 'main' },
  ]);
});
