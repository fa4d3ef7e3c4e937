/*
 * Checks the list of recent projects through its methods and through the JSON file behind it.
 * `aList` puts the list and the project files in one temporary folder, since an entry lasts only
 * while its project file exists.
 */
import { readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { aProject } from '../testing/records.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
import { RecentProjects } from './recent-projects.ts';

function aList() {
  const folder = aTempFolder();
  const listFile = join(folder, 'recent-projects.json');
  const aProjectFile = (name: string) => {
    const filePath = join(folder, `${name}.kzlvgl`);
    writeFileSync(filePath, JSON.stringify(aProject()));
    return filePath;
  };
  return {
    recent: new RecentProjects(folder),
    listFile,
    // Reads the file directly, as `getRecent` would already have tidied what it returns.
    stored: () => JSON.parse(readFileSync(listFile, 'utf8')) as unknown,
    anEntry: (name: string, openedAt = 1) => ({
      name,
      filePath: aProjectFile(name),
      openedAt,
      lvglVersion: 'v8.3.11',
    }),
  };
}

test('the last thirty projects are listed, newest first and each once', async () => {
  const { recent, anEntry } = aList();
  const entries = Array.from({ length: 31 }, (_, index) => anEntry(`project${index}`));

  // The calls overlap, so an unguarded read and write would lose entries. All share the same
  // `openedAt`, so the order comes from the calls: `project30` leads, `project1` is last, and
  // `project0` drops out as the thirty-first.
  await Promise.all(entries.map((entry) => recent.addRecent(entry)));
  expect(await recent.getRecent()).toEqual(entries.slice(1).reverse());

  // The path identifies a project: a new name and time replace the old entry, and the length stays
  // 30.
  const openedAgain = { ...anEntry('project7', 2), name: 'renamed' };
  await recent.addRecent(openedAgain);
  const list = await recent.getRecent();
  expect(list).toHaveLength(30);
  expect(list[0]).toEqual(openedAgain);

  await recent.removeRecent(openedAgain.filePath);
  expect(await recent.getRecent()).toEqual(list.slice(1));
  await recent.clearRecent();
  expect(await recent.getRecent()).toEqual([]);
});

test('projects that have gone leave the list, and what an entry lacks is filled in', async () => {
  const { recent, anEntry, listFile, stored } = aList();
  const gone = anEntry('gone');
  // `Unknown` and 0 are the values expected for an entry that holds nothing but its path.
  const { lvglVersion, ...older } = { ...anEntry('older'), name: 'Unknown', openedAt: 0 };
  writeFileSync(listFile, JSON.stringify([gone, null, {}, { filePath: older.filePath }]));
  rmSync(gone.filePath);

  expect(await recent.getRecent()).toEqual([{ ...older, lvglVersion }]);
  // Reading has also written the tidied list back.
  expect(stored()).toEqual([{ ...older, lvglVersion }]);
});

test('a list that cannot be understood is put aside, not wiped', async () => {
  const { recent, anEntry, listFile, stored } = aList();
  writeFileSync(listFile, '[{"name": "demo", ');

  // Reading alone leaves the broken text in place; it moves to the `.bak` file once an entry is
  // added.
  expect(await recent.getRecent()).toEqual([]);
  expect(readFileSync(listFile, 'utf8')).toBe('[{"name": "demo", ');

  const entry = anEntry('new');
  await recent.addRecent(entry);
  expect(stored()).toEqual([entry]);
  expect(readFileSync(`${listFile}.bak`, 'utf8')).toBe('[{"name": "demo", ');
});
