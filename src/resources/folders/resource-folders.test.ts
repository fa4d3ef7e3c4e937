/*
 * Tests the folder operations through the handlers of videos, on real files in temporary folders.
 * Each test builds its own project with `aProject`, calls the handlers as a client would, and then
 * looks at the disk as well as at the answer. File contents tell who wrote them: "old" was in the
 * project, "new" comes in, and "shared" lies outside and must survive. Dialogs and the system are
 * fakes, and single calls of the file system are replaced where a failure or a race is needed.
 */
import {
  existsSync,
  readdirSync,
  readFileSync,
  realpathSync,
  renameSync,
  rmSync,
  symlinkSync,
  utimesSync,
} from 'node:fs';
import * as fs from 'node:fs/promises';
import { basename, join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { type DialogScript, fakeDialogs } from '../../testing/fake-dialogs.ts';
import { fakeSystem } from '../../testing/fake-system.ts';
import { hasLinks } from '../../testing/links.ts';
import { namesBelow } from '../../testing/names-below.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { writeFiles } from '../../testing/write-files.ts';
import { videoHandlers } from '../videos/video-handlers.ts';
import { nameOnDisk } from './resource-paths.ts';

// With `spy` the real functions keep running, and a test can replace a single call with
// `mockImplementationOnce`.
vi.mock('node:fs/promises', { spy: true });

/** A project with these files in its folder of videos, beside one that is to come in. */
function aProject(files: readonly string[] = [], script?: DialogScript) {
  const projectDir = aTempFolder();
  const root = join(projectDir, 'assets', 'videos');
  const sourcePath = join(projectDir, 'clip.MP4');
  // Each of these files holds three bytes, which is the `sizeBytes` that the listing test expects.
  writeFiles(root, Object.fromEntries(files.map((path) => [path, 'old'])));
  // The source lies in the project folder but outside the videos, so it never shows up in a
  // listing or count.
  writeFiles(projectDir, { 'clip.MP4': 'new', 'project.kzlvgl': '' });
  const system = fakeSystem();
  const videos = videoHandlers({ dialogs: fakeDialogs(script), system });
  return { projectDir, root, sourcePath, videos, system };
}

test('a listing has folders by name and files by age, and nothing that is hidden', async () => {
  const { projectDir, root, videos } = aProject([
    ...['old.avi', 'NEW.GIF', 'notes.txt', '.meta.gif', 'b/deep/c.mp4', 'a/.hidden/d.mp4'],
  ]);
  // Sets the time to one second after the start of 1970, so this file is surely older than
  // "NEW.GIF" and comes last.
  utimesSync(join(root, 'old.avi'), 1, 1);

  const listing = await videos.videoList({ projectDir, relativeFolder: '' });
  expect(listing).toMatchObject({ success: true, folders: ['a', 'b'] });
  // "notes.txt" is missing for its extension and ".meta.gif" for its dot, while "NEW.GIF" passes
  // because case is ignored.
  expect(listing.files.map(({ relativePath }) => relativePath)).toEqual(['NEW.GIF', 'old.avi']);
  expect(await videos.videoList({ projectDir, relativeFolder: 'b\\deep' })).toMatchObject({
    files: [
      { relativePath: 'b/deep/c.mp4', absolutePath: join(root, 'b/deep/c.mp4'), sizeBytes: 3 },
    ],
  });
  // The three are "old.avi", "NEW.GIF" and "b/deep/c.mp4". The file in "a/.hidden" doesn't count,
  // since hidden folders aren't entered.
  expect(await videos.videoCount({ projectDir })).toEqual({ count: 3 });

  expect(await videos.videoList({ projectDir, relativeFolder: 'new' })).toEqual({
    success: true,
    folders: [],
    files: [],
  });
  // Listing a folder that is missing makes it, so an empty answer and an empty folder go together.
  expect(existsSync(join(root, 'new'))).toBe(true);
});

test('where a project lay before it was moved, no folder is made', async () => {
  const { projectDir: parent, sourcePath, videos } = aProject();
  // This path is never created, so it stands for a project folder that is gone while its parent
  // still exists.
  const projectDir = join(parent, 'moved');
  const folder = { projectDir, relativeFolder: '' };

  expect(await videos.videoList(folder)).toEqual({ success: true, folders: [], files: [] });
  // Each of these has to make the root first, and that is where it fails.
  const answers = [
    await videos.videoImport({ projectDir, sourcePath, targetFolder: '' }),
    await videos.videoCreateFolder({ ...folder, name: 'intro' }),
    await videos.videoOpenFolder(folder),
  ];
  const isGone = { success: false, error: expect.stringMatching(/^ENOENT/) };
  expect(answers).toEqual([isGone, isGone, isGone]);
  expect(existsSync(projectDir)).toBe(false);
});

test('where no folder can be made, the listing fails with an answer', async () => {
  const { videos } = aProject();
  const projectDir = aTempFolder();
  // A file takes the place of the assets folder, so `mkdir` below it rejects and the listing has
  // to turn that into an answer.
  writeFiles(projectDir, { assets: 'a file' });
  const listing = await videos.videoList({ projectDir, relativeFolder: '' });
  expect(listing).toMatchObject({ success: false, folders: [], files: [] });
});

test('a file that comes in replaces another one only when it may', async () => {
  const { projectDir, root, sourcePath, videos } = aProject(['intro/clip.MP4']);
  const request = { projectDir, sourcePath, targetFolder: 'intro' };

  // Without `overwrite` the value is false, so the taken name is a conflict and the old content
  // stays.
  expect(await videos.videoImport(request)).toEqual({ success: false, conflict: true });
  expect(readFileSync(join(root, 'intro/clip.MP4'), 'utf8')).toBe('old');
  expect(await videos.videoImport({ ...request, overwrite: true })).toEqual({
    success: true,
    relativePath: 'intro/clip.MP4',
  });
  expect(readFileSync(join(root, 'intro/clip.MP4'), 'utf8')).toBe('new');
  // There is no "clip.mov" on the disk. The answer is about the format because the extension is
  // checked before the source is read.
  expect(await videos.videoImport({ ...request, sourcePath: 'clip.mov' })).toEqual({
    success: false,
    error: 'unsupported video format: .mov (supported: mp4, avi, gif)',
  });
});

test('a file that Windows overwrites keeps the name that it has on the disk', async () => {
  const { root } = aProject(['Clip.mp4', 'a.mp4', 'A.mp4']);
  // No name matches exactly, so the one that differs only in case is taken.
  expect(await nameOnDisk(root, 'clip.MP4')).toBe('Clip.mp4');
  // An exact match wins over "A.mp4", which matters on a disk that tells the two apart.
  expect(await nameOnDisk(root, 'a.mp4')).toBe('a.mp4');
});

test('a copy that breaks off leaves the old file as it was', async () => {
  const { projectDir, root, sourcePath, videos } = aProject(['clip.MP4']);
  const full = Object.assign(new Error('the disk is full'), { code: 'ENOSPC' });
  // Writes two of the three bytes and then fails, as a disk does that fills up halfway. Only the
  // next call is replaced.
  vi.mocked(fs.writeFile).mockImplementationOnce(async (file) => {
    await (file as fs.FileHandle).write('ne');
    throw full;
  });
  expect(
    await videos.videoImport({ projectDir, sourcePath, targetFolder: '', overwrite: true }),
  ).toEqual({ success: false, error: 'the disk is full' });
  // The single name shows that no partial copy is left beside the old file.
  expect(readdirSync(root)).toEqual(['clip.MP4']);
  expect(readFileSync(join(root, 'clip.MP4'), 'utf8')).toBe('old');
});

test('of a folder only what its list shows is deleted, and other files keep it', async () => {
  const { projectDir, root, videos } = aProject([
    ...['x/a.mp4', 'x/master.psd', 'x/in/b.avi', 'x/in/Thumbs.db', 'x/.git/c.mp4'],
    ...['y/d.GIF', 'y/.DS_Store', 'y/in/desktop.ini'],
  ]);
  const remove = (relativePath: string) => videos.videoDeleteFolder({ projectDir, relativePath });

  // "a.mp4" and the whole of "in" are gone: "Thumbs.db" doesn't keep a folder. "master.psd" and
  // ".git" aren't listed, so they stay, keep "x" alive and are named in `others`.
  expect(await remove('x')).toEqual({ success: true, others: ['.git', 'master.psd'] });
  // Only files that systems leave behind remain beside the video, so the folder goes completely
  // and the answer has no `others`.
  expect(await remove('y')).toEqual({ success: true });
  expect(namesBelow(root)).toEqual(['x', 'x/.git', 'x/.git/c.mp4', 'x/master.psd']);
});

test.skipIf(!hasLinks)('nothing is changed through a link out of the project', async () => {
  const { projectDir, root, sourcePath, videos } = aProject(['own/a.mp4']);
  // Refusals name the resolved path, and a temporary folder can itself lie behind a link, so the
  // expected path has to be resolved too.
  const outside = realpathSync(aTempFolder());
  writeFiles(outside, { 'b.mp4': 'shared', 'in/c.mp4': 'shared' });
  symlinkSync(join(outside, 'b.mp4'), join(root, 'b.mp4'));
  // Unlike the other links, this one stays within the project.
  symlinkSync(join(root, 'own'), join(root, 'alias'));
  const remove = (kind: 'videoDelete' | 'videoDeleteFolder', relativePath: string) =>
    videos[kind]({ projectDir, relativePath });
  // The refusal for a name in the outside folder, with the real place in the text and in a field
  // of its own.
  const refusal = (name: string) => {
    const outsidePath = join(outside, name);
    return { success: false, error: `outside the project: ${outsidePath}`, outsidePath };
  };

  expect(await remove('videoDelete', 'b.mp4')).toEqual(refusal('b.mp4'));
  symlinkSync(join(outside, 'in'), join(root, 'team'));
  // This link bears the name of the incoming file, so an import that overwrites would write
  // through it into the shared file.
  symlinkSync(join(outside, 'b.mp4'), join(root, basename(sourcePath)));
  const listing = await videos.videoList({ projectDir, relativeFolder: 'team' });
  expect(listing).toEqual({ ...refusal('in'), folders: [], files: [] });
  const into = { projectDir, sourcePath, overwrite: true };
  expect(await videos.videoImport({ ...into, targetFolder: '' })).toEqual(refusal('b.mp4'));
  expect(await videos.videoImport({ ...into, targetFolder: 'team' })).toEqual(refusal('in'));
  // Takes away the links themselves and not what they lead to, so that the next check sees only
  // what deleting "alias" changed.
  for (const name of ['team', basename(sourcePath)]) rmSync(join(root, name));

  expect(await remove('videoDeleteFolder', 'alias')).toEqual({ success: true });
  // The link "alias" is gone, but the folder it led to still has its file.
  expect(namesBelow(root)).toEqual(['b.mp4', 'own', 'own/a.mp4']);

  rmSync(root, { recursive: true });
  // Now the root itself leads out. Paths in it look harmless, so the check has to measure against
  // the project and not against the resolved root.
  symlinkSync(outside, root);
  expect(await remove('videoDelete', 'b.mp4')).toEqual(refusal('b.mp4'));
  expect(await remove('videoDeleteFolder', 'in')).toEqual(refusal('in'));
  expect(namesBelow(outside)).toEqual(['b.mp4', 'in', 'in/c.mp4']);
});

test.skipIf(process.platform !== 'linux')(
  'a link that takes the place of a folder while it is deleted leads to no deletion',
  async () => {
    const { projectDir, root, videos } = aProject(['x/in/a.mp4', 'x/in/b.mp4']);
    const outside = aTempFolder();
    writeFiles(outside, { 'a.mp4': 'shared', 'b.mp4': 'shared' });
    // The replacement below has to call the real `rm`, and this import gets it without the spy.
    const { rm } = await vi.importActual<typeof fs>('node:fs/promises');
    // The first deletion swaps "in" for a link to the outside folder just before it runs. Both
    // places have files of the same names, so a deletion by path alone would hit the shared ones.
    vi.mocked(fs.rm).mockImplementationOnce(async (path, options) => {
      renameSync(join(root, 'x/in'), join(root, 'moved'));
      symlinkSync(outside, join(root, 'x/in'));
      await rm(path, options);
    });

    const answer = await videos.videoDeleteFolder({ projectDir, relativePath: 'x' });
    expect(answer).toMatchObject({ success: false });
    expect(namesBelow(outside)).toEqual(['a.mp4', 'b.mp4']);
  },
);

test('folders are made, opened and deleted with what is in them', async () => {
  const { projectDir, root, videos, system } = aProject(['a.mp4']);
  // "x" doesn't exist at first, so the first call also shows that missing parents are made.
  const create = (name: string) =>
    videos.videoCreateFolder({ projectDir, relativeFolder: 'x', name });

  expect(await create(' intro ')).toEqual({ success: true });
  expect(await create('intro')).toEqual({ success: false, error: 'folder already exists: intro' });
  // The double space is right: the text quotes the name as typed, with its leading blank.
  expect(await create(' a/b')).toEqual({ success: false, error: 'invalid folder name:  a/b' });
  expect(await videos.videoOpenFolder({ projectDir, relativeFolder: 'x' })).toEqual({
    success: true,
  });
  expect(system.opened).toEqual([join(root, 'x')]);
  // "x" holds nothing but the empty "intro", so nothing is left to report.
  expect(await videos.videoDeleteFolder({ projectDir, relativePath: 'x' })).toEqual({
    success: true,
  });
  expect(await videos.videoDelete({ projectDir, relativePath: 'a.mp4' })).toEqual({
    success: true,
  });
  expect(readdirSync(root)).toEqual([]);
});

// The first three paths name the root itself, which may be listed and opened but not deleted. The
// others lead out of it and are refused by every operation below.
test.each(['', '.', 'x/..', '..', '../..', '..\\..', '/etc'])(
  'nothing outside its folder can be reached through the path "%s"',
  async (path) => {
    const { projectDir, sourcePath, videos } = aProject(['x/a.mp4']);
    // A recursive snapshot, which at the end shows that a refused request neither removed nor made
    // anything.
    const before = readdirSync(projectDir, { recursive: true });
    const request = { projectDir, relativePath: path };
    expect(await videos.videoDelete(request)).toEqual({
      success: false,
      error: `file not found: ${path}`,
    });
    const noFolder = { success: false, error: `folder not found: ${path}` };
    expect(await videos.videoDeleteFolder(request)).toEqual(noFolder);
    if (path.startsWith('..') || path.startsWith('/')) {
      const folder = { projectDir, relativeFolder: path };
      expect(await videos.videoList(folder)).toMatchObject(noFolder);
      expect(await videos.videoOpenFolder(folder)).toEqual(noFolder);
      expect(await videos.videoCreateFolder({ ...folder, name: 'new' })).toEqual(noFolder);
      expect(
        await videos.videoImport({ projectDir, sourcePath, targetFolder: path, overwrite: true }),
      ).toEqual(noFolder);
    }
    expect(readdirSync(projectDir, { recursive: true })).toEqual(before);
  },
);

test('a dialog answers the chosen files, or that it was closed', async () => {
  // The script has two answers. The first two calls use them up, and the later ones get the answer
  // of a closed dialog.
  const { videos } = aProject([], { openFile: [['a.mp4'], ['a.mp4', 'b.mp4']] });
  expect(await videos.videoSelectSource()).toEqual({ canceled: false, filePath: 'a.mp4' });
  expect(await videos.videoMultiSelectSource()).toEqual({
    canceled: false,
    filePaths: ['a.mp4', 'b.mp4'],
  });
  expect(await videos.videoSelectSource()).toEqual({ canceled: true });
  expect(await videos.videoMultiSelectSource()).toEqual({ canceled: true, filePaths: [] });
});
