/*
 * Runs bringLvglSources with the real git against a small repository on the disk, then compares
 * the files and log lines that result. One helper makes the repository, the other an empty home
 * folder with a function that can be called again, like a second start of the same machine. The
 * set of awaited versions belongs to the module, not to a machine, so each run has to end before
 * the next one begins: a call in between would return without doing anything.
 */
import { execFileSync } from 'node:child_process';
import { existsSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { expect } from 'vitest';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { testWithGit } from '../../testing/test-with-git.ts';
import { writeFiles } from '../../testing/write-files.ts';
import { childProcesses } from '../processes/child-processes.ts';
import { bringLvglSources, isLvglAwaited } from './bring-lvgl-sources.ts';
import { createFolders } from './folders.ts';

/** A repository with one release and a newer main branch. */
function aRepository() {
  const folder = aTempFolder();
  // The name and address go along with each call, so that commits also work where git has no user
  // set up.
  const git = (...args: string[]) =>
    execFileSync('git', ['-C', folder, '-c', 'user.name=A', '-c', 'user.email=a@b.c', ...args], {
      encoding: 'utf8',
      stdio: 'pipe',
    }).trim();
  const commit = (files: Readonly<Record<string, string>>) => {
    writeFiles(folder, files);
    git('add', '.');
    git('commit', '--quiet', '--message', 'next');
  };
  git('init', '--quiet');
  commit({ 'lvgl.h': 'release', 'src/lv.c': 'int lv;', 'docs/large.md': 'not needed' });
  git('tag', 'v8.3.11');
  // Comes after the tag, so only the main branch has this text and the include folder. They show
  // which of the two a clone was made from.
  commit({ 'lvgl.h': 'main', 'include/lvgl/lvgl.h': '' });
  return { folder, git };
}

function aMachine(repository: string) {
  const home = aTempFolder();
  const log: string[] = [];
  const bring = () =>
    bringLvglSources({
      folders: createFolders({ TARNWICK_EXTERNAL: home }, home),
      processes: childProcesses,
      repository,
      log: (level, { message, messageKey, messageParams }) =>
        log.push([level, message ?? messageKey, ...Object.values(messageParams ?? {})].join(' ')),
    });
  // Lists files by their path below home, with slashes on every system. Names with a leading dot
  // are included, so a clone left unfinished would show up.
  const files = () =>
    readdirSync(home, { recursive: true, encoding: 'utf8', withFileTypes: true })
      .filter((entry) => entry.isFile())
      .map((entry) => join(entry.parentPath, entry.name).slice(home.length + 1))
      .map((path) => path.replaceAll('\\', '/'))
      .sort();
  return { home, log, bring, files };
}

const release = 'lvgl/8.3.11/lvgl-8.3.11';
const next = 'lvgl/9.6.0/lvgl-9.6.0';

// Git clones the two in different ways: for a plain folder it passes over --depth, for an address
// --shared.
testWithGit.each([
  ['a folder', (folder: string) => folder],
  ['an address', (folder: string) => pathToFileURL(folder).href],
])('missing releases come from %s, without what nobody reads', async (_, repositoryOf) => {
  const { home, log, bring, files } = aMachine(repositoryOf(aRepository().folder));
  // Not awaited yet: the call runs up to its first git command before it returns, and by then the
  // missing versions are marked as awaited.
  const bringing = bring();
  expect(isLvglAwaited('v8.3.11')).toBe(true);
  await bringing;

  expect(isLvglAwaited('v8.3.11')).toBe(false);
  expect(files()).toEqual([
    `${release}/lvgl.h`,
    `${release}/src/lv.c`,
    `${next}/include/lvgl/lvgl.h`,
    `${next}/lvgl.h`,
    `${next}/src/lv.c`,
  ]);
  // There is no tag v9.6.0 here, so that version is taken from the main branch.
  expect([release, next].map((dir) => readFileSync(join(home, dir, 'lvgl.h'), 'utf8'))).toEqual([
    'release',
    'main',
  ]);
  expect(log).toEqual([
    'info logs.lvgl.fetching v8.3.11',
    'info logs.lvgl.fetched v8.3.11',
    'info logs.lvgl.fetching v9.6.0',
    'info logs.lvgl.fetched v9.6.0',
  ]);
});

testWithGit('what is there stays as it is, and a release counts as soon as it is out', async () => {
  const { folder, git } = aRepository();
  // Puts the new tag on the old release. The clone now has to hold "release", where the main
  // branch would give "main".
  git('tag', 'v9.6.0', 'v8.3.11');
  const { home, bring, files } = aMachine(folder);
  // One file is enough for the folder to exist, and an existing folder isn't cloned again,
  // whatever it holds.
  writeFiles(home, { [`${release}/mine.txt`]: '' });
  await bring();
  expect(files()).toEqual([`${release}/mine.txt`, `${next}/lvgl.h`, `${next}/src/lv.c`]);
  expect(readFileSync(join(home, next, 'lvgl.h'), 'utf8')).toBe('release');
});

testWithGit('a clone that breaks off leaves nothing, and the next start tries again', async () => {
  const { folder, git } = aRepository();
  // Git keeps an object in a folder named after the first two digits of its id. Without this one
  // src/lv.c can't be written.
  const id = git('rev-parse', 'v8.3.11:src/lv.c');
  const object = join(folder, '.git', 'objects', id.slice(0, 2), id.slice(2));
  const content = readFileSync(object);
  rmSync(object);
  const { home, log, bring, files } = aMachine(folder);
  await bring();

  expect(files()).toEqual([]);
  expect(isLvglAwaited('v8.3.11')).toBe(false);
  // The first failure ends the loop, so v9.6.0 is never begun. Both versions still get a command
  // to run by hand, the second without --branch for want of a tag.
  expect(log).toEqual([
    'info logs.lvgl.fetching v8.3.11',
    expect.stringMatching(/^warn logs\.lvgl\.failed (error|fatal): /),
    `warn git clone --depth 1 --branch v8.3.11 ${folder} "${join(home, release)}"`,
    `warn git clone --depth 1 ${folder} "${join(home, next)}"`,
  ]);

  writeFiles(folder, { [`.git/objects/${id.slice(0, 2)}/${id.slice(2)}`]: content });
  await bring();
  expect(existsSync(join(home, release, 'src', 'lv.c'))).toBe(true);
});
