/*
 * Checks the listing and creating of folders against real temporary folders: order, hidden names,
 * sizes, and failures that come back as answers instead of exceptions.
 */
import { mkdirSync, symlinkSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { expect, test } from 'vitest';
import { hasLinks, linkOrCopy } from '../../testing/links.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { createFolder, listFolder } from './folder-listing.ts';

test('folders come first, numbers count as numbers, and hidden or broken files are left out', async () => {
  const folder = aTempFolder();
  mkdirSync(join(folder, 'work'));
  mkdirSync(join(folder, '.git'));
  // Entries are read through links, so a link to a folder counts as a folder.
  linkOrCopy('work', join(folder, 'Link'));
  if (hasLinks) symlinkSync('nowhere', join(folder, 'broken'));
  // Compared as text, 'screen10' would come before 'Screen2'. The collator compares 10 with 2 and
  // ignores case.
  for (const name of ['screen10.png', 'Screen2.png', 'desktop.ini']) {
    writeFileSync(join(folder, name), 'abc');
  }

  const listing = await listFolder(folder);

  if (!listing.success) throw new Error(listing.error);
  expect(listing.parent).toBe(dirname(folder));
  expect(listing.entries.map(({ name, isFolder }) => (isFolder ? `${name}/` : name))).toEqual([
    'Link/',
    'work/',
    'Screen2.png',
    'screen10.png',
  ]);
  expect(listing.entries[2]).toMatchObject({ path: join(folder, 'Screen2.png'), size: 3 });
});

test('the top has no parent, and a folder that cannot be read is an answer', async () => {
  // The parent of the root is the root itself, so the property is left out.
  expect(await listFolder('/')).not.toHaveProperty('parent');
  expect(await listFolder('/nowhere')).toMatchObject({ success: false });
});

test('a new folder needs a name of its own', async () => {
  const folder = aTempFolder();
  const path = join(folder, 'new');
  expect(await createFolder(folder, 'new')).toEqual({ success: true, path });
  // The first name is taken by now, so creating it fails. The others don't pass the pattern for
  // names.
  for (const name of ['new', '', '..', 'a/b', 'a\\b', '.hidden']) {
    expect(await createFolder(folder, name)).toMatchObject({ success: false });
  }
});
