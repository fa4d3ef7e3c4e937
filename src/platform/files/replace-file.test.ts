/*
 * Checks that a file is replaced as a whole or not at all, using real files in temporary folders.
 * Calls to the file system are spied on, so single renames can be made to fail while the rest
 * really happens. Several tests list the folder afterwards, since a temporary file left behind
 * would be a failure too.
 */
import {
  chmodSync,
  lstatSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  statSync,
  symlinkSync,
  utimesSync,
  writeFileSync,
} from 'node:fs';
import * as fs from 'node:fs/promises';
import { basename, join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { hasLinks } from '../../testing/links.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { copyFileWhole } from './copy-file.ts';
import { replaceFile } from './replace-file.ts';

// With the spy option the real functions still run, unless a test queues a result for them.
vi.mock('node:fs/promises', { spy: true });

test.skipIf(!hasLinks)(
  'a file is replaced where it really lies and keeps its access rights',
  async () => {
    const folder = aTempFolder();
    writeFileSync(join(folder, 'real.txt'), 'old');
    // Wider than the rights a new file usually gets, so the check below shows that they were
    // carried over from the old file.
    chmodSync(join(folder, 'real.txt'), 0o666);
    symlinkSync('real.txt', join(folder, 'link.txt'));

    await replaceFile(join(folder, 'link.txt'), 'new');

    expect(readFileSync(join(folder, 'real.txt'), 'utf8')).toBe('new');
    expect(statSync(join(folder, 'real.txt')).mode & 0o777).toBe(0o666);
    expect(lstatSync(join(folder, 'link.txt')).isSymbolicLink()).toBe(true);
    expect(readdirSync(folder)).toEqual(['link.txt', 'real.txt']);
  },
);

test('a failed replacement leaves everything as it was', async () => {
  const folder = aTempFolder();
  // A folder with something in it can't be replaced by a file, which makes the replacement fail.
  mkdirSync(join(folder, 'taken', 'full'), { recursive: true });

  await expect(replaceFile(join(folder, 'taken'), 'new')).rejects.toThrow();

  expect(readdirSync(folder, { recursive: true })).toEqual(['taken', join('taken', 'full')]);
});

test('a file that another program holds for a moment is replaced all the same', async () => {
  const path = join(aTempFolder(), 'held.txt');
  const held = Object.assign(new Error('held'), { code: 'EPERM' });
  // Clears the calls counted in earlier tests, then fails two renames; the third is real, hence
  // three calls in all.
  vi.mocked(fs.rename).mockClear().mockRejectedValueOnce(held).mockRejectedValueOnce(held);

  await replaceFile(path, 'new');

  expect(fs.rename).toHaveBeenCalledTimes(3);
  expect(readFileSync(path, 'utf8')).toBe('new');
});

test.runIf(process.platform === 'win32')('a file that stays open elsewhere is in use', async () => {
  const path = join(aTempFolder(), 'held.txt');
  writeFileSync(path, 'old');
  const held = Object.assign(new Error('held'), { code: 'EPERM', syscall: 'rename' });
  for (let tries = 0; tries < 5; tries++) vi.mocked(fs.rename).mockRejectedValueOnce(held);
  // The page tells the user by the code.
  await expect(replaceFile(path, 'new')).rejects.toThrow(/^EBUSY: /);
});

test('of two replacements the later call wins, however long the first one takes', async () => {
  const path = join(aTempFolder(), 'project.txt');
  // Twelve million characters, so the first write would most likely finish last if the two calls
  // didn't wait for each other.
  const long = 'first '.repeat(2_000_000);

  await Promise.all([replaceFile(path, long), replaceFile(path, 'second')]);

  expect(readFileSync(path, 'utf8')).toBe('second');
});

test('what a killed host has left of the file goes with the next replacement', async () => {
  const folder = aTempFolder();
  // Makes a temporary file with a random id in its name, and sets its modification time back by
  // the given age.
  const aLeftover = (name: string, ageMs: number) => {
    const path = join(folder, `.${name}.${crypto.randomUUID()}.tmp`);
    writeFileSync(path, 'half');
    utimesSync(path, new Date(), new Date(Date.now() - ageMs));
    return basename(path);
  };
  // Only this one should go: it is two minutes old and belongs to demo.kzlvgl. The next is too
  // young and may still be in use, and the third belongs to a file whose longer name merely begins
  // the same way.
  aLeftover('demo.kzlvgl', 120_000);
  const ofAnotherHost = aLeftover('demo.kzlvgl', 0);
  const ofAnotherFile = aLeftover('demo.kzlvgl.autosave', 120_000);

  await replaceFile(join(folder, 'demo.kzlvgl'), 'whole');

  expect(readdirSync(folder).sort()).toEqual([ofAnotherHost, ofAnotherFile, 'demo.kzlvgl'].sort());
});

test('a name may be as long as the file system allows', async () => {
  const folder = aTempFolder();
  // Each character takes three bytes in UTF-8, so the name has 255, the limit of many file
  // systems. A temporary name made by adding to it would be too long.
  const name = '图'.repeat(85);
  await replaceFile(join(folder, name), 'new');
  expect(readdirSync(folder)).toEqual([name]);
});

test('a copy that breaks off leaves the file that it was to replace', async () => {
  const folder = aTempFolder();
  const [source, target] = [join(folder, 'a.png'), join(folder, 'b.png')];
  writeFileSync(source, 'new');
  writeFileSync(target, 'old');

  expect(await copyFileWhole(source, target)).toBe(false);
  // Reading a folder as a file fails only once the copy is under way, so this stands for a source
  // that breaks off.
  await expect(copyFileWhole(folder, target, { overwrite: true })).rejects.toThrow('EISDIR');
  expect(readFileSync(target, 'utf8')).toBe('old');

  expect(await copyFileWhole(source, target, { overwrite: true })).toBe(true);
  expect(readFileSync(target, 'utf8')).toBe('new');
  expect(readdirSync(folder)).toEqual(['a.png', 'b.png']);
});
