/*
 * Checks which relative paths resolveInside accepts and which it refuses. Each case gets a new
 * folder tree on the real disk, since links can only be followed there.
 */
import { mkdirSync, symlinkSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { hasLinks } from '../../testing/links.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { resolveInside } from './resolve-inside.ts';

function aProjectFolder(): string {
  const folder = aTempFolder();
  const root = join(folder, 'project');
  mkdirSync(join(root, 'assets'), { recursive: true });
  // Begins with the same letters as the project folder: comparing only the beginnings of paths
  // would let "../project-other/a.c" through.
  mkdirSync(join(folder, 'project-other'));
  if (!hasLinks) return root;
  symlinkSync(folder, join(root, 'outside'));
  symlinkSync(join(folder, 'nowhere'), join(root, 'dangling'));
  symlinkSync('assets', join(root, 'inside'));
  return root;
}

// The result keeps the path as written, so "inside/a.png" isn't turned into "assets/a.png". An
// empty path gives the folder itself.
test.each(['assets/logo.png', 'new/folder/a.c', 'assets/../a.c', '..a.c', 'inside/a.png', ''])(
  'the path "%s" is resolved in its folder',
  (path) => {
    const root = aProjectFolder();
    expect(resolveInside(root, path)).toBe(join(root, path));
  },
);

test.each([
  '..',
  '../project-other/a.c',
  'assets/../../a.c',
  '/etc/passwd',
  ...(hasLinks ? ['outside/a.c', 'outside/new/a.c', 'dangling'] : []),
  ...(process.platform === 'win32'
    ? ['D:\\a.c', 'D:a.c', 'a.c:hidden', 'aux/a.c', 'new./a.c']
    : []),
])('the path "%s" is refused', (path) => {
  expect(() => resolveInside(aProjectFolder(), path)).toThrow();
});

// The root's own links are followed too before the comparison; otherwise "real/a.c" would seem to
// lie outside "link".
test.skipIf(!hasLinks)('a folder that is reached through a link works like any other', () => {
  const folder = aTempFolder();
  mkdirSync(join(folder, 'real'));
  symlinkSync('real', join(folder, 'link'));
  expect(resolveInside(join(folder, 'link'), 'a.c')).toBe(join(folder, 'link', 'a.c'));
});
