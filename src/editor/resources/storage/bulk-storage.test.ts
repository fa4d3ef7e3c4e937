import { expect, test } from 'vitest';
import type { ImageStorage } from '../../../model/resources/image-settings.ts';
import type { TypographyVariant } from '../../../model/typographies/typography.ts';
import { applyBulkFontStorage, fontStorageRows } from '../fonts/font-storage-rows.ts';
import { applyBulkImageStorage, imageStorageRow } from '../images/image-storage-rows.ts';

const media = [
  { id: 'sd', name: 'SD card', letter: 'S', rootDir: 'ui' },
  { id: 'flash', name: 'Flash', letter: 'F', rootDir: '' },
];
const onCard = { source: 'file', fileFormat: 'png', media: 'sd', path: 'logo.png' } as const;
const toCard = { source: 'file', media: 'sd', format: 'native' } as const;
const direct = undefined;

test.each<[string, ImageStorage | undefined, object]>([
  ['what lies there already stays', onCard, { medium: 'SD card (S:)', location: 'S:/ui/logo.png' }],
  ['a medium that is gone', { ...onCard, media: 'x' }, { issue: 'mediumMissing' }],
  ['an address without a macro', { source: 'virtual' }, { location: '', issue: 'macroMissing' }],
  ['a full path', { source: 'file' }, { medium: '', location: '0:/image/logo.bin' }],
])('where an image lies: %s', (_, storage, place) => {
  expect(imageStorageRow('logo.png', storage, media, [])).toMatchObject(place);
});

test.each<[string, ImageStorage | undefined, object, ImageStorage | undefined]>([
  ['from the program to a card', direct, toCard, onCard],
  [
    'from one medium to another',
    { ...onCard, path: 'mine.png' },
    { ...toCard, media: 'flash' },
    { ...onCard, media: 'flash', path: 'mine.png' },
  ],
  [
    'into another format',
    onCard,
    { ...toCard, format: 'bin' },
    { ...onCard, fileFormat: 'bin', path: 'logo.bin' },
  ],
  [
    'to a path of its own',
    direct,
    { ...toCard, media: undefined },
    { ...onCard, media: undefined, path: '0:/image/logo.png' },
  ],
  ['back into the program', onCard, { ...toCard, source: 'direct' }, direct],
  [
    'an address that stays',
    { source: 'virtual', macro: 'MINE' },
    { ...toCard, source: 'virtual' },
    { source: 'virtual', macro: 'MINE' },
  ],
])('many images at once: %s', (_, storage, bulk, expected) => {
  const row = imageStorageRow('logo.png', storage, media, []);
  expect(applyBulkImageStorage(row, { ...toCard, ...bulk }, media)).toEqual(expected);
});

test('of many fonts only those change that lie elsewhere', () => {
  const variant = (fields: Partial<TypographyVariant>) => ({
    language: '',
    fontFile: 'a.ttf',
    size: 14,
    renderMode: 'vector' as const,
    ...fields,
  });
  const rows = fontStorageRows(
    [
      { id: 'Title', variants: [variant({}), variant({ language: 'de', renderMode: undefined })] },
      { id: 'Small', variants: [variant({ vectorSource: 'file', vectorMedia: 'sd' })] },
    ],
    media,
    [],
    (code) => code,
  );
  expect(
    rows.map(({ typographyId, location, isInconsistent }) => [
      typographyId,
      location,
      isInconsistent,
    ]),
  ).toEqual([
    ['Title', '', true],
    ['Small', 'S:/ui/fonts/a.ttf', true],
  ]);
  expect(applyBulkFontStorage(rows, { source: 'file', media: 'sd' }, media)).toEqual([
    { id: 'Title', language: '', patch: { vectorSource: 'file', vectorMedia: 'sd' } },
  ]);
  expect(applyBulkFontStorage(rows, { source: 'direct', media: undefined }, media)).toEqual([
    { id: 'Small', language: '', patch: {} },
  ]);
});
