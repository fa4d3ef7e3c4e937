/*
 * Checks how unsaved copies beside a project file are written, offered, put aside and deleted,
 * with real files in temporary folders. Whether a copy is newer than its project decides if it is
 * offered, so some fixtures set the file times themselves. Which copies a host regards as its own
 * is state of the module: tests with several editors load it afresh for each, while the others
 * share the instance imported at the top.
 */
import { existsSync, readdirSync, readFileSync, rmSync, utimesSync, writeFileSync } from 'node:fs';
import * as fs from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { expect, test, vi } from 'vitest';
import { aProject, aScreen } from '../testing/records.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
import { clearAutosave, readAutosave, writeAutosave } from './autosave.ts';
import { saveProjectFile } from './save-project-file.ts';

// With `spy` the real functions still run, but a single call can be made to fail.
vi.mock('node:fs/promises', { spy: true });

const saved = aProject();
const edited = aProject({ screens: [aScreen({ name: 'edited' })] });
const other = aProject({ screens: [aScreen({ name: 'other' })] });

/** A project file and, one minute older or newer, what lies beside it as its autosave file. */
function aProjectFile({ autosave, minutes = 1 }: { autosave?: string; minutes?: number } = {}) {
  const filePath = join(aTempFolder(), 'demo.kzlvgl');
  const autosavePath = `${filePath}.autosave`;
  writeFileSync(filePath, JSON.stringify(saved));
  utimesSync(filePath, 1000, 1000);
  if (autosave !== undefined) {
    writeFileSync(autosavePath, autosave);
    // Times are in seconds: the project is at 1000, the copy by default at 1060. With 0 minutes
    // both are equal, which doesn't count as newer.
    utimesSync(autosavePath, 1000 + minutes * 60, 1000 + minutes * 60);
  }
  return { filePath, autosavePath };
}

test('changes that were not saved are found again until they are cleared', async () => {
  const { filePath, autosavePath } = aProjectFile();

  expect(await writeAutosave(edited, filePath)).toEqual({ success: true });
  expect(await readAutosave(filePath)).toEqual({
    path: autosavePath,
    data: edited,
    savedAt: expect.any(Date),
  });

  expect(await clearAutosave(filePath)).toEqual({ success: true });
  expect(await readAutosave(filePath)).toBeUndefined();
});

test('a project whose name is as long as names can be has its copies, too', async () => {
  // 82 characters of 3 bytes and the 7 of the ending make 253 bytes. With `.autosave` that would
  // be 262, above the limit of 255, so the copy gets a shortened name with a digest.
  const filePath = join(aTempFolder(), `${'智'.repeat(82)}.kzlvgl`);
  writeFileSync(filePath, JSON.stringify(saved));
  expect(await writeAutosave(edited, filePath)).toEqual({ success: true });
  expect(await readAutosave(filePath)).toMatchObject({ data: edited });
  await saveProjectFile(edited, filePath);
  expect(readdirSync(dirname(filePath))).toHaveLength(1);
});

test.runIf(process.platform === 'win32')(
  'changes are found again when the project is opened in other letters',
  async () => {
    const { filePath } = aProjectFile();
    await writeAutosave(edited, filePath);
    const sameFile = join(dirname(filePath), 'DEMO.kzlvgl');
    expect(await readAutosave(sameFile)).toMatchObject({ data: edited });
    await clearAutosave(sameFile);
    expect(readdirSync(dirname(filePath))).toEqual(['demo.kzlvgl']);
  },
);

test.each([
  ['as old as the project', { autosave: JSON.stringify(edited), minutes: 0 }],
  ['cut off in the middle', { autosave: '{"screens": [' }],
  ['no project', { autosave: '{}' }],
])('an autosave file that is %s is put aside and not offered', async (_, file) => {
  const { filePath } = aProjectFile(file);
  const onPutAside = vi.fn();
  expect(await readAutosave(filePath, { onPutAside })).toBeUndefined();
  // The project's name is a prefix of the other one and sorts first. No third name may be left, so
  // the usual place is free again.
  const [project, aside = '', ...others] = readdirSync(dirname(filePath)).sort();
  expect([project, ...others]).toEqual(['demo.kzlvgl']);
  // The file time goes into the name, with hyphens for colons and dots: 1060 seconds give
  // 1970-01-01T00-17-40-000Z.
  expect(aside).toMatch(/^demo\.kzlvgl\.1970-01-01T.*Z\.autosave$/);
  expect(onPutAside).toHaveBeenCalledExactlyOnceWith(join(dirname(filePath), aside));
  expect(readFileSync(join(dirname(filePath), aside), 'utf8')).toBe(file.autosave);
});

test('an autosave file that cannot be read just now is kept', async () => {
  const { filePath, autosavePath } = aProjectFile({ autosave: JSON.stringify(edited) });
  // The error ends the search before the copy could be renamed.
  vi.mocked(fs.readFile).mockRejectedValueOnce(new Error('EIO: i/o error'));
  expect(await readAutosave(filePath)).toBeUndefined();
  expect(existsSync(autosavePath)).toBe(true);

  rmSync(filePath);
  expect(await readAutosave(filePath)).toBeUndefined();
  expect(existsSync(autosavePath)).toBe(true);
});

test('a save clears what was written before it, not what comes while it runs', async () => {
  const { filePath } = aProjectFile();

  // The calls take effect in the order they are made, although neither is awaited first: here the
  // save comes last and removes the copy, below the copy comes last and stays.
  await Promise.all([writeAutosave(edited, filePath), saveProjectFile(saved, filePath)]);
  expect(await readAutosave(filePath)).toBeUndefined();

  await Promise.all([saveProjectFile(saved, filePath), writeAutosave(edited, filePath)]);
  expect(await readAutosave(filePath)).toMatchObject({ data: edited });
});

test('a save leaves the copy of another editor alone', async () => {
  const { filePath, autosavePath } = aProjectFile();
  await writeAutosave(edited, filePath);
  // The content no longer matches what this host remembers for the path, so the file counts as
  // somebody else's.
  writeFileSync(autosavePath, 'of somebody else');
  await saveProjectFile(saved, filePath);
  await clearAutosave(filePath);
  expect(readFileSync(autosavePath, 'utf8')).toBe('of somebody else');
});

/** Has forgotten everything, or never knew it. */
function anotherHost(): Promise<typeof import('./autosave.ts')> {
  // A fresh module starts with an empty record of own copies, like a second process.
  vi.resetModules();
  return import('./autosave.ts');
}

test('two editors of a project keep a copy each, and both are offered until they are useless', async () => {
  const { filePath } = aProjectFile();
  const [first, second] = [await anotherHost(), await anotherHost()];
  await first.writeAutosave(edited, filePath);
  await second.writeAutosave(other, filePath);
  // The write before found the usual name taken by a copy that isn't its own and chose a name with
  // the host's time. This one must replace that file, not add a third.
  await second.writeAutosave(other, filePath);
  // The times of files move in steps.
  await setTimeout(20);
  await first.writeAutosave(edited, filePath);

  const offered = async () => {
    // Reading makes a copy the reader's own, so a new host looks each time and the records of
    // `first` and `second` stay as they were.
    const { readAutosave } = await anotherHost();
    const last = await readAutosave(filePath);
    const next = last && (await readAutosave(filePath, { except: new Set([last.path]) }));
    return [last?.data, next?.data];
  };
  expect(await offered()).toEqual([edited, other]);
  await second.clearAutosave(filePath);
  expect(await offered()).toEqual([edited, undefined]);
  // What somebody else saves doesn't make it useless.
  await saveProjectFile(saved, filePath);
  // The save ran in the host imported at the top, which knows neither copy. It keeps the remaining
  // copy's time later than that of the new file, so the copy is still offered.
  expect(await offered()).toEqual([edited, undefined]);
  await first.clearAutosave(filePath);
  expect(readdirSync(dirname(filePath))).toEqual(['demo.kzlvgl']);
});

test('a copy that somebody else has discarded is back while its editor is at work', async () => {
  const { filePath, autosavePath } = aProjectFile();
  await writeAutosave(edited, filePath);
  rmSync(autosavePath);
  // The guard looks every 2 seconds, hence the long timeout. A deletion from outside leaves the
  // record of the copy intact, which is why it is written again.
  await expect.poll(() => existsSync(autosavePath), { timeout: 10_000 }).toBe(true);
  expect(await readAutosave(filePath)).toMatchObject({ data: edited });
  // Ends the watch as well, so that the copy doesn't come back once more.
  await clearAutosave(filePath);
});

test('only project files have an autosave file', async () => {
  const filePath = join(aTempFolder(), 'notes.txt');
  const refusal = { success: false, error: 'Invalid project file path' };
  writeFileSync(`${filePath}.autosave`, 'mine');

  expect(await writeAutosave(edited, filePath)).toEqual(refusal);
  expect(await clearAutosave(filePath)).toEqual(refusal);
  expect(await readAutosave(filePath)).toBeUndefined();
  await saveProjectFile(saved, filePath);
  expect(readFileSync(`${filePath}.autosave`, 'utf8')).toBe('mine');
});
