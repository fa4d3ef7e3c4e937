/*
 * Follows the storage of an image from an edit to the place where the product looks for it. The
 * first table checks edits, the second resolves storage to a file, an address or the program
 * itself, and the third finds the address for a size. The tables for edits and places use
 * icons/logo.png, so derived names come out as logo with an ending or as IMG_LOGO_DATA.
 */
import { expect, test } from 'vitest';
import type { MacroDef } from '../macros/macro-def.ts';
import {
  defaultImageFilePath,
  imageFileFormatOptions,
  shortenStorageName,
} from './image-file-formats.ts';
import type { ImageStorage } from './image-settings.ts';
import {
  applyImageStorageEdit,
  type ImageStorageEdit,
  imageStorageIssues,
} from './image-storage-edits.ts';
import { resolveImageStorage } from './resolve-image-storage.ts';
import { appendPathSuffix } from './storage-paths.ts';
import { resolveVirtualImageMacro } from './virtual-image-macro.ts';

const media = [{ id: 'sd', name: 'Card', letter: 'A', rootDir: '/res' }];
/**
 * FIT_1X1 has only a path, while BG_2X2 has a macro as well. An edit that makes the old paths
 * wrong therefore removes the first and leaves the second with its macro, as in keptVariants.
 */
const variants = { FIT_1X1: { path: 'small.bin' }, BG_2X2: { path: 'big.bin', macro: 'BIG_DATA' } };
const keptVariants = { BG_2X2: { macro: 'BIG_DATA' } };

/**
 * The fields come last, so a row can replace the "bin" format or add a medium and variants.
 */
const file = (path: string, fields: Partial<ImageStorage> = {}): ImageStorage => ({
  source: 'file',
  fileFormat: 'bin',
  path,
  ...fields,
});

test.each<[string, ImageStorage | undefined, ImageStorageEdit, ImageStorage | undefined]>([
  [
    'a file goes on the first medium',
    undefined,
    { source: 'file' },
    file('logo.png', { fileFormat: 'png', media: 'sd' }),
  ],
  ['an image can come back into the program', file('x'), { source: 'direct' }, undefined],
  ['an image in the program has no path', undefined, { path: 'x' }, undefined],
  [
    'a derived path follows the format',
    file('0:/image/logo.bin', { variants }),
    { fileFormat: 'png' },
    file('0:/image/logo.png', { fileFormat: 'png', variants: keptVariants }),
  ],
  [
    'a typed path keeps its name when the format changes',
    file('0:/image/logo_7.bin'),
    { fileFormat: 'png' },
    file('0:/image/logo_7.png', { fileFormat: 'png' }),
  ],
  [
    'a file that leaves its medium gets the default path',
    file('mine.bin', { media: 'sd', variants }),
    { media: '' },
    file('0:/image/logo.bin', { variants: keptVariants }),
  ],
  [
    'a file keeps its path on another medium',
    file('mine.bin', { media: 'old', variants }),
    { media: 'sd' },
    file('mine.bin', { media: 'sd', variants }),
  ],
  [
    'an emptied macro is removed',
    { source: 'virtual', macro: 'LOGO_DATA' },
    { macro: '' },
    { source: 'virtual' },
  ],
])('%s', (_name, before, edit, after) => {
  // toEqual treats a field that is undefined like one that is absent. The emptied macro and the
  // removed medium may therefore remain as undefined keys.
  expect(applyImageStorageEdit(before, 'icons/logo.png', edit, media)).toEqual(after);
});

test('a file needs a path and a format', () => {
  // A single blank is no path, and both issues are reported together, the path first.
  expect(imageStorageIssues('a.png', { source: 'file', path: ' ' })).toEqual([
    { code: 'image-file-path-missing', ref: 'a.png' },
    { code: 'image-file-format-missing', ref: 'a.png' },
  ]);
  expect(imageStorageIssues('a.png', { source: 'virtual' })).toEqual([]);
});

/**
 * BIG_DATA has blanks around its value, which must be gone from the address below. IMG_LOGO_DATA
 * is tied to icons/logo.png by its resource, and a virtual image without a macro of its own
 * resolves to it.
 */
const macros: readonly MacroDef[] = [
  { name: 'BIG_DATA', value: ' 0x90000000 ', kind: 'user' },
  {
    name: 'IMG_LOGO_DATA',
    value: '',
    kind: 'system',
    resource: { type: 'image', ref: 'icons/logo.png' },
  },
];

const direct = { storage: { kind: 'direct' }, variantIssues: [] };
/**
 * Storage that can't be used as a whole sends the image back into the program, with one message
 * that starts with its path.
 */
const fallingBack = (reason: string) => ({
  ...direct,
  issue: `icons/logo.png: ${reason}, falling back to internal storage`,
});

// A bad setting for one size is milder than a bad main one: "x/" names a folder, so FIT_1X1 goes
// to variantIssues and the file itself stays. The medium decides the start of a path:
// "C:\img/logo.jpg" becomes "A:/res/img/logo.png", with the letter, the slashes and the ending
// replaced. In the rows about endings, ".2" in "v1.2" is part of the name, and "logo.img" may stay
// because "bin" accepts an unknown ending.
test.each<[string, ImageStorage | undefined, object]>([
  ['nothing set', undefined, direct],
  [
    'a path on a medium, with a letter of its own',
    file(' C:\\img/logo.jpg ', { fileFormat: 'png', media: 'sd' }),
    {
      storage: { kind: 'file', format: 'png', path: 'A:/res/img/logo.png', variantPaths: {} },
      variantIssues: [],
    },
  ],
  [
    'paths for some sizes',
    file('', { variants: { FIT_1X1: { path: 'x/' }, BG_2X2: { path: '0:/big.bin' } } }),
    {
      storage: {
        kind: 'file',
        format: 'bin',
        path: '0:/image/logo.bin',
        variantPaths: { BG_2X2: '0:/big.bin' },
      },
      variantIssues: ['icons/logo.png [FIT_1X1]: invalid file path "x/", using the derived path'],
    },
  ],
  ...[
    ['logo.bin', 'png', 'logo.png'],
    ['logo', 'png', 'logo.png'],
    ['v1.2', 'png', 'v1.2.png'],
    ['LOGO.PNG', 'png', 'LOGO.png'],
    ['logo.png', 'bin', 'logo.bin'],
    ['logo.img', 'bin', 'logo.img'],
  ].map(([path = '', fileFormat, shown]): [string, ImageStorage, object] => [
    `${fileFormat} in ${path}`,
    file(path, { fileFormat }),
    {
      storage: { kind: 'file', format: fileFormat, path: shown, variantPaths: {} },
      variantIssues: [],
    },
  ]),
  ['a path that is a folder', file('0:/image/ '), fallingBack('invalid file path "0:/image/"')],
  [
    'an unknown medium',
    file('a.bin', { media: 'usb' }),
    fallingBack('storage medium "usb" is not defined'),
  ],
  [
    'an address, and macros for some sizes',
    {
      source: 'virtual',
      variants: { FIT_1X1: { macro: 'NEW_DATA' }, BG_2X2: { macro: 'BIG_DATA' } },
    },
    {
      storage: {
        kind: 'virtual',
        macro: 'IMG_LOGO_DATA',
        variantMacros: { BG_2X2: 'BIG_DATA' },
      },
      variantIssues: [
        'icons/logo.png [FIT_1X1]: virtual address macro "NEW_DATA" is not defined in the macro table, using the derived macro',
      ],
    },
  ],
  [
    'an address that nobody has defined',
    { source: 'virtual', macro: 'NEW_DATA' },
    fallingBack('virtual address macro "NEW_DATA" is not defined in the macro table'),
  ],
])('with %s the product finds the image where it should', (_name, storage, place) => {
  expect(resolveImageStorage('icons/logo.png', storage, macros, media)).toEqual(place);
});

// Each row gives a size, the macro set for it and the expected address. Without a size the base
// macro is used. FIT_1X1 has no macro, so its name is put before "_DATA"; the table has no such
// macro, and the result is marked as a placeholder.
test.each([
  [undefined, undefined, { macro: 'IMG_LOGO_DATA', address: '0x24000000' }],
  ['BG_2X2', 'BIG_DATA', { macro: 'BIG_DATA', address: '0x90000000' }],
  [
    'FIT_1X1',
    undefined,
    { macro: 'IMG_LOGO_FIT_1X1_DATA', placeholder: true, address: '0x24000000' },
  ],
])('the size %s with the macro %s has an address', (variant, macro, address) => {
  expect(resolveVirtualImageMacro('IMG_LOGO_DATA', variant, macro, macros)).toEqual(address);
});

test('files on storage media have short names', () => {
  expect(defaultImageFilePath('icons/background.png', 'bin')).toBe('0:/image/background.bin');
  // The name has 22 characters, over the limit of 12. It is cut to the first 7, an underscore and
  // 4 digits of the hash in base 36, with a leading zero where the hash is short.
  expect(shortenStorageName('weather_11_of_the_week')).toBe('weather_02ut');
  // The dot in the folder "v1.2" must not be taken for the start of an ending, so the suffix goes
  // to the very end here and before ".bin" in the next case.
  expect(appendPathSuffix('0:/v1.2/logo', 'fit_1x1')).toBe('0:/v1.2/logo_fit_1x1');
  expect(appendPathSuffix('0:/v1.2/logo.bin', 'fit_1x1')).toBe('0:/v1.2/logo_fit_1x1.bin');
  expect(imageFileFormatOptions('a.JPG')).toEqual(['bin', 'jpg']);
  // A GIF has no native format here, so both options are "bin" and merge into one.
  expect(imageFileFormatOptions('a.gif')).toEqual(['bin']);
});
