/*
 * Tests `childProcesses` with real programs, mostly Node itself running short scripts, so no other
 * tool has to be installed for them. `run` gives a handle whose `result` resolves even when the
 * program fails or cannot start, while `startDetached` only tells whether the start worked. Where
 * timing matters, the tests wait for a file that the child writes.
 */
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { expect, test, vi } from 'vitest';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { childProcesses } from './child-processes.ts';

/**
 * With `-e` there is no script path, so the extra arguments begin at `process.argv[1]` in the
 * child.
 */
const node = (script: string, ...args: string[]) => ({
  file: process.execPath,
  args: ['-e', script, ...args],
});

test('a run answers its exit code and its whole output, and tells each line once', async () => {
  const lines: string[] = [];
  // "eins" and its line break take 6 bytes and "ü" takes 2, so a cut after 7 splits that
  // character. The pause lets the halves arrive separately; decoding each chunk by itself would
  // garble the letter.
  const script = `
    const text = Buffer.from('eins\\r\\n\\u00fcber');
    process.stdout.write(text.subarray(0, 7)); // in the middle of a character
    setTimeout(() => {
      process.stdout.write(text.subarray(7));
      process.stderr.write('bad\\n');
      process.exitCode = 3;
    }, 50);`;

  const run = childProcesses.run(node(script), {
    onLine: (line, at) => lines.push(`${at} ${line}`),
  });

  expect(await run.result).toEqual({
    exitCode: 3,
    stdout: 'eins\r\nüber',
    stderr: 'bad\n',
    cancelled: false,
  });
  // Sorted because the two streams are independent and their order is not fixed. The last line
  // counts although no line break ends it.
  expect(lines.sort()).toEqual(['stderr bad', 'stdout eins', 'stdout über']);
});

test('a program that cannot start is an answer', async () => {
  const missing = { file: 'no-such-program' };
  // Node reports a missing program through an event, but throws at once for an argument with a
  // null byte. Both must end up in the result.
  const impossible = { file: process.execPath, args: ['\0'] };

  expect(await childProcesses.run(missing).result).toMatchObject({
    error: expect.stringContaining('ENOENT'),
  });
  expect(await childProcesses.run(impossible).result).toMatchObject({
    error: expect.stringContaining('null bytes'),
  });
  expect(await childProcesses.startDetached(missing)).toMatchObject({ success: false });
});

test('a program is not looked for in the working folder', async () => {
  const cwd = aTempFolder();
  // The traps are no runnable programs, so exit code 0 shows that the system's own `hostname` ran.
  for (const name of ['hostname', 'hostname.exe']) writeFileSync(join(cwd, name), 'a trap');
  const run = childProcesses.run({ file: 'hostname', cwd });
  expect(await run.result).toMatchObject({ exitCode: 0 });
});

test('cancelling ends the children of a program too', async () => {
  const beats = join(aTempFolder(), 'beats');
  // Adds a dot every 5 ms, so a file that stops growing means that this process has ended.
  const child = `setInterval(() => require('fs').appendFileSync(process.argv[1], '.'), 5)`;
  // The beating process is a grandchild of the host. Outside Windows `set -m` gives it its own
  // process group, so ending just the group of the parent would miss it.
  const parent = `
    const { spawn } = require('child_process');
    // As Ninja does on Linux, the shell puts it into a process group of its own.
    const inOwnGroup = ['bash', '-c', 'set -m; "$@" & wait', 'bash'];
    const before = process.platform === 'win32' ? [] : inOwnGroup;
    const [program, ...args] = [...before, process.execPath, '-e', ...process.argv.slice(1)];
    spawn(program, args, { stdio: 'inherit' });`;
  const run = childProcesses.run(node(parent, child, beats));
  // Cancelling earlier could hit the parent before it has started its child, and the test would
  // prove nothing.
  await vi.waitFor(() => expect(existsSync(beats)).toBe(true));

  run.cancel();

  expect(await run.result).toMatchObject({ cancelled: true });
  // Read right after the result, so the grandchild must be gone by then; the next 100 ms would
  // leave room for about 20 more dots.
  const last = readFileSync(beats, 'utf8');
  await sleep(100);
  expect(readFileSync(beats, 'utf8')).toBe(last);
});

test('a program that takes too long is ended', async () => {
  const run = childProcesses.run(node('setInterval(() => {}, 1000)'), { timeoutMs: 100 });
  // A timeout is told apart from a cancellation by the caller: `cancelled` stays false and `error`
  // names the limit.
  expect(await run.result).toMatchObject({ cancelled: false, error: 'took longer than 100 ms' });
});

test('a detached program goes on without the host', async () => {
  const done = join(aTempFolder(), 'done');
  // The delay keeps the child at work after `startDetached` has answered, so the file can only
  // come from a program that went on by itself.
  const script = `setTimeout(() => require('fs').writeFileSync(process.argv[1], ''), 50)`;
  expect(await childProcesses.startDetached(node(script, done))).toEqual({ success: true });
  await vi.waitFor(() => expect(existsSync(done)).toBe(true));
});
