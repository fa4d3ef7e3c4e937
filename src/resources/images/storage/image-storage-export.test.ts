/*
 * Checks which files an export to a storage medium holds, what the layout list says of them, and
 * with what message an entry is refused.
 */
import { expect, test } from 'vitest';
import { buildImageStorageExport, type StoredImageEntry } from './image-storage-export.ts';

const anEntry = (source: string, path: string): StoredImageEntry => ({
  symbol: 'img_a',
  source,
  path,
  format: 'bin',
  width: 2,
  height: 1,
  data: Uint8Array.from(Buffer.from('123456789')),
});

test('the files of a storage medium come with a list of what they are', () => {
  // The drive letter goes and backslashes turn into slashes: `0:\image\a.bin` is stored as
  // `image/a.bin`.
  const { files, errors } = buildImageStorageExport([
    anEntry('a.png', '0:\\image\\a.bin'),
    { ...anEntry('b.png', 'image/b.c'), virtualBurn: { pixelSize: 4 } },
  ]);
  expect(errors).toEqual([]);
  expect([...files.keys()]).toEqual(['image/a.bin', 'image/b.c', 'image/image_layout.json']);

  const layout = Buffer.from(files.get('image/image_layout.json') ?? []).toString();
  // Size and checksum follow from the data "123456789", the customary check text for CRC-32.
  const entry = {
    symbol: 'img_a',
    source: 'a.png',
    path: 'image/a.bin',
    format: 'bin',
    width: 2,
    height: 1,
    size: 9,
    crc32: '0xCBF43926',
    sha256: '15e2b0d3c33891ebb0f1ef609ec419420c20e320ce94c65fbc8c3312448eb225',
  };
  // The comparison is of JSON text, so the order of the fields counts: `kind` and `pixelSize` come
  // last.
  const burn = { ...entry, source: 'b.png', path: 'image/b.c', kind: 'virtual-burn', pixelSize: 4 };
  expect(layout).toBe(`${JSON.stringify({ version: 1, images: [entry, burn] }, null, 2)}\n`);
});

test('of images that can not all have their path the first one gets it', () => {
  // After the first entry each one fails for its own reason: the same path but for case, a path
  // below a file, the folder of a file, and a path with `..`.
  const { files, errors } = buildImageStorageExport([
    anEntry('a.png', 'A:/image/a.bin'),
    anEntry('b.png', 'S:image/A.bin'),
    anEntry('c.png', 'image/a.bin/c.bin'),
    anEntry('d.png', 'image'),
    anEntry('e.png', 'image/../e.bin'),
  ]);
  expect([...files.keys()]).toEqual(['image/a.bin', 'image/image_layout.json']);
  const conflict = 'conflicts with "image/a.bin" (one is a folder of the other)';
  expect(errors).toEqual([
    'b.png: cannot export, duplicate file path "image/A.bin"',
    `c.png: cannot export, file path "image/a.bin/c.bin" ${conflict}`,
    `d.png: cannot export, file path "image" ${conflict}`,
    'e.png: cannot export, invalid file path "image/../e.bin"',
  ]);
  // With no image accepted, the layout list is left out as well.
  expect(buildImageStorageExport([anEntry('a.png', '/')]).files.size).toBe(0);
});
