/*
 * Runs the example handlers and the removal of stale folders against real files. Each test gets a
 * temporary folder of its own, builds its archives in memory and ships them in a folder with a
 * manifest. Most then look at both the answer and at what remains in the temporary folder, because
 * a failed or finished operation must not leave its folder there.
 */
import { createHash } from 'node:crypto';
import { chownSync, existsSync, mkdirSync, readdirSync, readFileSync, utimesSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { buffer } from 'node:stream/consumers';
import { beforeEach, expect, test, vi } from 'vitest';
import { ZipFile } from 'yazl';
import { fakeDialogs } from '../testing/fake-dialogs.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
import { writeFiles } from '../testing/write-files.ts';
import { exampleHandlers } from './example-handlers.ts';
import { removeStaleFolders } from './stale-folders.ts';

/** A temporary folder of its own shows what is left behind there. */
beforeEach(() => {
  // Node's tmpdir() looks at TMPDIR on POSIX systems and at TEMP on Windows, so both have to point
  // to the new folder. It reads them at each call, which lets the change reach the code under
  // test.
  vi.stubEnv('TMPDIR', aTempFolder());
  vi.stubEnv('TEMP', process.env.TMPDIR);
  // Vitest runs a function returned from beforeEach once the test is over.
  return () => vi.unstubAllEnvs();
});

/**
 * Folders that begin with tarnwick-test- do not count as left behind.
 */
const leftBehind = () => readdirSync(tmpdir()).filter((name) => !name.startsWith('tarnwick-test-'));

const sha256 = (bytes: Buffer) => createHash('sha256').update(bytes).digest('hex');

/**
 * Each entry holds its own name as content. Without end() the output stream would not finish, and
 * buffer() would wait for ever.
 */
function zip(...names: string[]): Promise<Buffer> {
  const file = new ZipFile();
  for (const name of names) file.addBuffer(Buffer.from(name), name);
  file.end();
  return buffer(file.outputStream);
}

/**
 * The given fields override those of the entry, even a checksum that fits the archive. Without a
 * savedPath the save dialog answers as if it had been cancelled.
 */
function someExamples(archive: Buffer, fields: object = {}, savedPath?: string) {
  const shipped = aTempFolder();
  const entry = {
    id: 'clock',
    lvglVersion: 'v9.6.0',
    nameKey: 'name',
    descKey: 'description',
    zip: 'clock.zip',
    sha256: sha256(archive),
    sizeBytes: archive.length,
    screenshot: 'clock.png',
    ...fields,
  };
  // Of these three only old is well formed. The one whose size is a string and the bare 7 must be
  // skipped without spoiling the rest of the manifest.
  const others = [{ ...entry, id: 'old', lvglVersion: 'v8.3.11' }, { ...entry, sizeBytes: '9' }, 7];
  writeFiles(join(shipped, 'examples'), {
    'manifest.json': JSON.stringify([...others, entry]),
    'clock.zip': archive,
    'clock.png': 'picture',
  });
  const dialogs = fakeDialogs({ saveFile: [savedPath] });
  return exampleHandlers({ folders: { shipped }, dialogs });
}

test('an example is listed, shown, unpacked and put away again', async () => {
  // The extension in capitals and the Chinese file name must both survive: the project file is
  // still recognised, and the picture keeps its path.
  const examples = someExamples(await zip('Clock/Clock.KZLVGL', 'Clock/assets/images/表盘.png'));
  const ids = async (filter?: { lvglVersion: string }) =>
    (await examples.exampleList(filter)).examples.map(({ id }) => id);
  expect([await ids(), await ids({ lvglVersion: 'v9.6.0' })]).toEqual([
    ['old', 'clock'],
    ['clock'],
  ]);
  expect(await examples.exampleGetScreenshot({ id: 'clock' })).toEqual({
    success: true,
    dataUrl: 'data:image/png;base64,cGljdHVyZQ==',
  });

  const answer = await examples.exampleExtract({ id: 'clock' });
  // Also narrows the type, so that the paths can be read below.
  if (!answer.success) throw new Error(answer.error);
  const { projectPath, projectFilePath } = answer;
  expect(dirname(projectPath)).toBe(tmpdir());
  expect(projectFilePath).toBe(join(projectPath, 'Clock', 'Clock.KZLVGL'));
  expect(existsSync(join(projectPath, 'Clock/assets/images/表盘.png'))).toBe(true);
  expect(await examples.exampleCleanup({ projectPath })).toEqual({ success: true });
  expect(leftBehind()).toEqual([]);
});

test('archives that are damaged, climb out or hold no project leave nothing behind', async () => {
  // yazl refuses names with .. in them, so the archive is made with xx/ and its bytes are changed
  // afterwards. Both texts are three bytes long, so no offset in the archive moves. A name stands
  // in the entry's own header and in the central directory, hence the loop.
  const climbing = await zip('clock.kzlvgl', 'xx/escaped.txt');
  for (let at = 0; (at = climbing.indexOf('xx/', at)) >= 0; at++) climbing.write('../', at);
  // The checksum is taken from the changed archive, so the climbing one passes that check and gets
  // as far as unpacking.
  const extract = async (archive: Buffer, fields?: object) => {
    const answer = await someExamples(archive, fields).exampleExtract({ id: 'clock' });
    return answer.success || answer.error;
  };
  const project = await zip('clock.kzlvgl');
  // The third case shows that checksums are compared with their case: the same digest in capitals
  // does not match.
  expect([
    await extract(climbing),
    await extract(await zip('readme.txt')),
    await extract(project, { sha256: sha256(project).toUpperCase() }),
    await extract(project, { id: 'other' }),
  ]).toEqual([
    'Unsafe zip entry path',
    'no .kzlvgl file found in extracted example: clock',
    'sha256 mismatch: example zip may be corrupted',
    'unknown example id: clock',
  ]);
  expect(leftBehind()).toEqual([]);
});

test('only folders of examples are deleted', async () => {
  const examples = someExamples(await zip('clock.kzlvgl'));
  for (const name of ['kz54-example-1', 'kz54-example-2', 'mine/kz54-example-3', 'photos']) {
    mkdirSync(join(tmpdir(), name), { recursive: true });
  }
  // A right name is not enough: mine/kz54-example-3 has the prefix but does not lie right inside
  // the temporary folder.
  for (const name of ['photos', 'mine/kz54-example-3', 'kz54-example-1/../photos', '']) {
    const answer = await examples.exampleCleanup({ projectPath: join(tmpdir(), name) });
    expect(answer.success).toBe(false);
  }
  expect(await examples.exampleCleanup({ projectPath: join(tmpdir(), 'kz54-example-1') })).toEqual({
    success: true,
  });
  expect(leftBehind()).toEqual(['kz54-example-2', 'mine', 'photos']);
});

test('what was left behind is deleted after a day: until then another host may use it', async () => {
  // In seconds, as utimesSync takes them. The folders lie a minute to either side of the limit.
  const aDayAgo = Date.now() / 1000 - 24 * 60 * 60;
  for (const kind of ['example', 'firmware', 'holiday']) {
    for (const [name, time] of Object.entries({ old: aDayAgo - 60, young: aDayAgo + 60 })) {
      const path = join(tmpdir(), `kz54-${kind}-${name}`);
      // The inner folder has to come first, since making it would renew the time that utimesSync
      // sets on the outer one.
      mkdirSync(join(path, 'Template'), { recursive: true });
      utimesSync(path, time, time);
    }
  }
  await removeStaleFolders();
  expect(leftBehind()).toEqual([
    'kz54-example-young',
    'kz54-firmware-young',
    'kz54-holiday-old',
    'kz54-holiday-young',
  ]);
  // A folder that does not exist must not make the removal fail.
  await removeStaleFolders(join(tmpdir(), 'nowhere'));
});

// Only root may give a folder to another user. Where getuid is missing, as on Windows, the test is
// skipped too.
test.skipIf(process.getuid?.() !== 0)('what another user has made stays, however old', async () => {
  const path = join(tmpdir(), 'kz54-example-1');
  mkdirSync(path);
  utimesSync(path, 0, 0);
  chownSync(path, 1001, 1001);
  await removeStaleFolders();
  // Name and place are those of an example, so only the owner can be the reason for this refusal.
  const { exampleCleanup } = someExamples(await zip('clock.kzlvgl'));
  expect(await exampleCleanup({ projectPath: path })).toMatchObject({ success: false });
  expect(leftBehind()).toEqual(['kz54-example-1']);
});

test('a firmware project is saved where the user wants it, if it is whole', async () => {
  const archive = await zip('main.c');
  const target = join(aTempFolder(), 'firmware.zip');
  const download = (fields: object, savedPath?: string) =>
    someExamples(archive, fields, savedPath).exampleDownloadFirmware({ id: 'clock' });
  const firmwareZip = 'clock.zip';
  expect(await download({ firmwareZip }, target)).toEqual({ success: true, savedPath: target });
  expect(readFileSync(target).equals(archive)).toBe(true);
  // With no path chosen the answer is canceled and carries no error.
  expect(await download({ firmwareZip })).toEqual({ success: false, canceled: true });
  // No path is chosen here either, yet the answer is the mismatch: the archive is checked before
  // the user is asked.
  expect(await download({ firmwareZip, firmwareSha256: '0' })).toEqual({
    success: false,
    error: 'sha256 mismatch: firmware zip may be corrupted',
  });
});
