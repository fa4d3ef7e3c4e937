/*
 * Exercises the log handlers with a real `AppLogService` in a temporary folder, while dialogs and
 * system are fakes that record what they were asked. The archive is read back byte by byte, so the
 * export is checked by its content and not just by its answer.
 */
import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { inflateRawSync } from 'node:zlib';
import { expect, test } from 'vitest';
import { nowIso } from '../../base/clock.ts';
import { type DialogScript, fakeDialogs } from '../../testing/fake-dialogs.ts';
import { fakeSystem } from '../../testing/fake-system.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { AppLogService } from './app-log-service.ts';
import { logHandlers } from './log-handlers.ts';

/**
 * `script` holds the answers the dialogs will give, and `openError` makes the system fail to open
 * anything.
 */
function aHost({ script, openError }: { script?: DialogScript; openError?: string } = {}) {
  const folder = aTempFolder();
  const appLog = new AppLogService(folder, () => ({ version: '0.1.0' }));
  const dialogs = fakeDialogs(script);
  const system = fakeSystem(openError);
  const handlers = logHandlers({ appLog, folders: { desktop: '/desk' }, dialogs, system });
  return { folder, appLog, dialogs, system, handlers };
}

/** The first file of an archive, and how many there are. */
function readArchive(path: string) {
  const bytes = readFileSync(path);
  // A ZIP file starts with a header of 30 bytes followed by the name. The lengths of the name and
  // of the extra field after it stand at offsets 26 and 28.
  const nameEnd = 30 + bytes.readUInt16LE(26);
  // The closing record has 22 bytes when there is no archive comment, and the number of entries
  // stands 12 bytes before its end. Inflating stops where the compressed data ends, so the bytes
  // behind it need not be cut off.
  return {
    count: bytes.readUInt16LE(bytes.length - 12),
    name: bytes.toString('utf8', 30, nameEnd),
    text: inflateRawSync(bytes.subarray(nameEnd + bytes.readUInt16LE(28))).toString(),
  };
}

test('the export packs the log files, and nothing else, where the user wants them', async () => {
  const target = join(aTempFolder(), 'logs.zip');
  const { appLog, dialogs, handlers } = aHost({ script: { saveFile: [target] } });
  // Writes the banner, which gives the export its one log file.
  appLog.init();
  writeFileSync(join(appLog.getLogDir(), 'notes.txt'), '');

  expect(await handlers.appLogExport()).toEqual({ success: true, filePath: target });

  // The clock is not replaced here, so the name is looked up and not assumed.
  const [name = ''] = readdirSync(appLog.getLogDir()).filter((file) => file.endsWith('.log'));
  const text = readFileSync(join(appLog.getLogDir(), name), 'utf8');
  expect(readArchive(target)).toEqual({ count: 1, name, text });
  expect(dialogs.asked).toEqual([
    {
      kind: 'saveFile',
      options: {
        defaultPath: join('/desk', `tarnwick-logs-${nowIso().slice(0, 10)}.zip`),
        filters: [{ name: 'ZIP', extensions: ['zip'] }],
      },
    },
  ]);
});

test('an export without logs asks nothing, a closed dialog or a bad place is an answer', async () => {
  const target = join(aTempFolder(), 'missing', 'logs.zip');
  // The answers are used up in order: a closed dialog, then a target whose folder does not exist.
  // The first export asks nothing and takes none of them.
  const { appLog, dialogs, handlers } = aHost({ script: { saveFile: [undefined, target] } });

  expect(await handlers.appLogExport()).toEqual({ success: false, error: 'no logs' });
  expect(dialogs.asked).toEqual([]);

  appLog.init();
  expect(await handlers.appLogExport()).toEqual({ success: false, error: 'canceled' });
  expect(await handlers.appLogExport()).toMatchObject({ success: false });
  expect(existsSync(target)).toBe(false);
});

test('the log folder is made before it is opened, and named also when that fails', async () => {
  const { appLog, handlers, system } = aHost({ openError: 'no file manager' });
  const dir = appLog.getLogDir();

  // `init` has not run, so the folder can only come from the handler.
  expect(await handlers.appLogOpenDir()).toEqual({ success: false, dir, error: 'no file manager' });
  expect([existsSync(dir), system.opened]).toEqual([true, [dir]]);
});

test('an entry of the page is marked as one, whatever it says itself', async () => {
  const { appLog, handlers } = aHost();
  appLog.init();
  // Claims to come from the host; the handler has to overrule that.
  const entry = { level: 'error', source: 'ui', message: 'broken', stack: 'at x', proc: 'main' };

  await handlers.appLogWrite(entry as Parameters<typeof handlers.appLogWrite>[0]);
  // `appLogWrite` answers before the line is on disk, so this waits for it. It also removes the
  // marker, which leaves the log file as the only name for `readdirSync` to find.
  await appLog.clearCrashMarkerOnGracefulExit();

  const [name = ''] = readdirSync(appLog.getLogDir());
  const last = readFileSync(join(appLog.getLogDir(), name), 'utf8').trim().split('\n').at(-1) ?? '';
  expect(JSON.parse(last)).toMatchObject({ ...entry, proc: 'renderer' });
});
