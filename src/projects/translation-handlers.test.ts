/*
 * Checks the export and import of translations with scripted dialogs and real files. One case
 * sends the texts out and back in, and others feed in wrong encodings, a path that leads nowhere
 * and dialogs without an answer.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { fakeDialogs } from '../testing/fake-dialogs.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
import { translationHandlers } from './translation-handlers.ts';

const entries = [{ key: 'yes', values: { en: 'Yes', zh: '是' } }];

test('exported texts have a mark for spreadsheets, and can be imported again', async () => {
  const folder = aTempFolder();
  const [defaultPath, filePath] = ['demo.kzlvgl', 'texts.csv'].map((name) => join(folder, name));
  // Both dialogs are given the same path, so the import reads just what the export wrote.
  const dialogs = fakeDialogs({ saveFile: [filePath], openFile: [[filePath ?? '']] });
  const handlers = translationHandlers(dialogs);

  const exported = await handlers.i18nExportCsv({ defaultPath, languages: ['en', 'zh'], entries });
  expect(exported).toEqual({ success: true, filePath });
  // The whole file is compared: the mark at the start, CRLF between the rows and no line end after
  // the last.
  expect(readFileSync(filePath ?? '', 'utf8')).toBe('\uFEFFkey,en,zh\r\nyes,Yes,是');

  const imported = await handlers.i18nImportCsv({ defaultPath });
  expect(imported).toEqual({ success: true, filePath, entries, suspectedBadEncoding: false });
  expect(dialogs.asked).toMatchObject([
    { options: { defaultPath: join(folder, 'translations.csv') } },
    { options: { defaultPath: folder } },
  ]);
});

// The bytes 0xCA 0xC7 are not valid UTF-8, which only raises the suspicion. UTF-16 is refused with
// an error.
test.each([
  [
    'GBK',
    Buffer.from([...Buffer.from('key,zh\nyes,'), 0xca, 0xc7]),
    { suspectedBadEncoding: true },
  ],
  [
    'UTF-16',
    Buffer.from('\uFEFFkey,en\nyes,Yes', 'utf16le'),
    { error: expect.stringContaining('UTF-16') },
  ],
])('a file in %s does not pass for a good one', async (_, bytes, answer) => {
  const path = join(aTempFolder(), 'texts.csv');
  writeFileSync(path, bytes);
  const handlers = translationHandlers(fakeDialogs({ openFile: [[path]] }));
  expect(await handlers.i18nImportCsv({})).toMatchObject(answer);
});

test('a closed dialog and a file that is gone are answers', async () => {
  // Only one answer is scripted, so the first import fails on the absent file and the second
  // counts as canceled.
  const handlers = translationHandlers(fakeDialogs({ openFile: [['/nowhere.csv']] }));
  expect(await handlers.i18nImportCsv({})).toMatchObject({ success: false });
  expect(await handlers.i18nImportCsv({})).toEqual({ success: false, error: 'canceled' });
  expect(await handlers.i18nExportCsv({ languages: [], entries })).toEqual({
    success: false,
    error: 'canceled',
  });
});
