/*
 * Runs the style preset handlers against real files in temporary folders. The cases cover editing
 * by id, refusals that leave the stored list alone, a damaged file, and changes that the current
 * code can't read. Some write `style-presets.json` beforehand, to begin with contents that the
 * handlers would not produce themselves.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { namesBelow } from '../testing/names-below.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
import { writeFiles } from '../testing/write-files.ts';
import { stylePresetHandlers } from './style-preset-handlers.ts';

const changes = [{ property: 'radius', part: 'main', state: 'default', value: 8 }];
const preset = (name: string) => ({ name, widgetType: 'lv_btn', changes });

test('presets are kept, renamed and deleted one by one, also those of one name', async () => {
  const presets = stylePresetHandlers({ userData: aTempFolder() });
  // The spaces are trimmed, so both saved presets are called "Soft" and only their ids tell them
  // apart.
  await presets.stylePresetSave(preset(' Soft '));
  const [first, second] = (await presets.stylePresetSave(preset('Soft'))).presets;
  const id = first?.id ?? '';
  await presets.stylePresetRename({ id: second?.id ?? '', name: 'Softer' });
  expect(await presets.stylePresetDelete({ id })).toEqual({
    success: true,
    presets: [{ ...preset('Softer'), id: second?.id }],
  });
  // The id was deleted just above, so a second attempt must fail. The answer also carries the
  // current presets, which is why only a part of it is matched.
  const isUnknown = { success: false, error: 'Preset not found' };
  expect(await presets.stylePresetDelete({ id })).toMatchObject(isUnknown);
});

test('what can’t be saved leaves the list as it is, and answers it', async () => {
  const userData = aTempFolder();
  // Exactly 200 presets reach the limit, with ids from `0` to `199`, so the next one is refused.
  const full = Array.from({ length: 200 }, (_, index) => ({ ...preset('Soft'), id: `${index}` }));
  writeFiles(userData, { 'style-presets.json': JSON.stringify(full) });
  const { stylePresetSave } = stylePresetHandlers({ userData });
  const refused = (error: string) => ({ success: false, error, presets: full });
  expect(await stylePresetSave(preset('New'))).toEqual(refused('Preset library is full'));
  // A blank name and an empty list of changes are noticed before the limit is, so each gives its
  // own error although the library is full.
  expect(await stylePresetSave(preset(' '))).toEqual(refused('Preset name is required'));
  expect(await stylePresetSave({ ...preset('New'), changes: [] })).toEqual(
    refused('Preset has no style properties'),
  );
});

test('a file that can’t be understood is kept beside the new one', async () => {
  const userData = aTempFolder();
  // The JSON breaks off in the middle, so it can't be parsed.
  writeFiles(userData, { 'style-presets.json': '[{ "name": "Soft", ' });
  const { stylePresetList, stylePresetSave } = stylePresetHandlers({ userData });
  // Listing answers with nothing instead of failing.
  expect(await stylePresetList()).toEqual([]);
  await stylePresetSave(preset('New'));
  expect(namesBelow(userData)).toEqual(['style-presets.json', 'style-presets.json.bak']);
  expect(readFileSync(join(userData, 'style-presets.json.bak'), 'utf8')).toContain('Soft');
});

test('changes that only a newer version understands stay in the file', async () => {
  const userData = aTempFolder();
  // A change of this shape is not understood here, but the preset around it is valid.
  const newer = { ...preset('Newer'), id: 'newer', changes: [{ gradient: ['red', 'blue'] }] };
  writeFiles(userData, { 'style-presets.json': JSON.stringify([newer]) });
  const { stylePresetSave } = stylePresetHandlers({ userData });
  const { presets } = await stylePresetSave(preset('Mine'));
  expect(presets).toMatchObject([{ name: 'Newer', changes: [] }, preset('Mine')]);
  const stored: unknown = JSON.parse(readFileSync(join(userData, 'style-presets.json'), 'utf8'));
  // The answer showed the newer preset without changes; the file must still hold them after
  // another preset was saved.
  expect(stored).toMatchObject([newer, preset('Mine')]);
});
