/*
 * Checks on real files how a JSON map is changed: changes queue up per file, text that can't be
 * parsed counts as empty but is kept as a backup, and a path that can't be read as a file fails
 * instead of being overwritten.
 */
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { changeJsonMap, readJsonMap } from './json-map-file.ts';

test('changes made at the same time are all kept, and a failed one holds up nobody', async () => {
  const path = join(aTempFolder(), 'settings.json');
  const names = Array.from({ length: 20 }, (_, index) => `image${index}.png`);

  // Queued first, so the twenty changes behind it run only if a failure still releases the lock.
  const failed = changeJsonMap(path, () => {
    throw new Error('cannot');
  });
  const changes = names.map((name) => changeJsonMap(path, (map) => ({ ...map, [name]: true })));

  await expect(failed).rejects.toThrow('cannot');
  await Promise.all(changes);
  // The order matches too, because the lock serves the changes in the order of the calls.
  expect(Object.keys(await readJsonMap(path))).toEqual(names);
});

test('a file that cannot be understood reads as empty and is kept when a new one is written', async () => {
  const folder = aTempFolder();
  const path = join(folder, 'settings.json');
  writeFileSync(path, '<<<<<<< mine');

  expect(await readJsonMap(path)).toEqual({});
  // Returning the very same map means no change, so neither a new file nor a backup appears.
  await changeJsonMap(path, (map) => map);
  expect(readdirSync(folder)).toEqual(['settings.json']);

  await changeJsonMap(path, (map) => ({ ...map, logo: 1 }));
  expect(readFileSync(`${path}.bak`, 'utf8')).toBe('<<<<<<< mine');
  expect(readFileSync(path, 'utf8')).toBe('{\n  "logo": 1\n}');
});

test('a file that cannot be read is not taken for an empty one', async () => {
  const path = join(aTempFolder(), 'settings.json');
  // A folder in the file's place exists but can't be read as text, unlike a missing file, which
  // reads as empty.
  mkdirSync(path);
  await expect(readJsonMap(path)).rejects.toThrow('not a file');
  await expect(changeJsonMap(path, () => ({ logo: 1 }))).rejects.toThrow('not a file');
});
