import sharp from 'sharp';
import { expect, test } from 'vitest';
import { swapRedBlue } from '../decoded-image.ts';
import { decodeImage } from './decode-image.ts';

interface BmpOptions {
  readonly bits: number;
  readonly width: number;
  readonly height: number;
  readonly compression?: number;
  readonly palette?: readonly number[];
}

function aBmp(options: BmpOptions, ...rows: readonly (readonly number[])[]): Uint8Array {
  const { bits, width, height, compression = 0, palette = [] } = options;
  const header = Buffer.alloc(54);
  header.write('BM');
  header.writeUInt32LE(54 + palette.length, 10);
  header.writeUInt32LE(40, 14);
  header.writeInt32LE(width, 18);
  header.writeInt32LE(height, 22);
  header.writeUInt16LE(bits, 28);
  header.writeUInt32LE(compression, 30);
  return Uint8Array.from([...header, ...palette, ...rows.flat()]);
}

const black = [0, 0, 0, 0];
const orange = [0, 128, 255, 0];

test.each<[string, Uint8Array, readonly number[][]]>([
  [
    '24 bits a pixel, from the bottom, each row filled up to four bytes',
    aBmp({ bits: 24, width: 1, height: 2 }, [1, 2, 3, 0], [4, 5, 6, 0]),
    [
      [4, 5, 6, 255],
      [1, 2, 3, 255],
    ],
  ],
  [
    'a palette, from the top',
    aBmp(
      { bits: 8, width: 1, height: -2, palette: [...black, ...orange] },
      [1, 0, 0, 0],
      [0, 0, 0, 0],
    ),
    [
      [0, 128, 255, 255],
      [0, 0, 0, 255],
    ],
  ],
  [
    '32 bits a pixel with an empty fourth byte',
    aBmp({ bits: 32, width: 2, height: 1, compression: 3 }, [1, 2, 3, 0, 4, 5, 6, 0]),
    [
      [1, 2, 3, 255],
      [4, 5, 6, 255],
    ],
  ],
  [
    '32 bits a pixel with alpha',
    aBmp({ bits: 32, width: 2, height: 1 }, [1, 2, 3, 0, 4, 5, 6, 9]),
    [
      [1, 2, 3, 0],
      [4, 5, 6, 9],
    ],
  ],
])('a BMP file with %s is read', async (_name, bytes, pixels) => {
  expect(await decodeImage({ path: 'a.bmp', bytes })).toMatchObject({
    success: true,
    pixels: Uint8Array.from(pixels.flat()),
  });
});

test.each<[string, string, Uint8Array]>([
  ['no image', 'a.png', Uint8Array.from(Buffer.from('<svg/>'))],
  ['nothing in it', 'a.bmp', new Uint8Array()],
  ['16 bits a pixel', 'a.bmp', aBmp({ bits: 16, width: 1, height: 1 }, [0, 0, 0, 0])],
  ['compression', 'a.bmp', aBmp({ bits: 8, width: 1, height: 1, compression: 1 }, [0, 0, 0, 0])],
  [
    'a colour that its palette lacks',
    'a.bmp',
    aBmp({ bits: 8, width: 1, height: 1, palette: black }, [1, 0, 0, 0]),
  ],
  ['missing rows', 'a.bmp', aBmp({ bits: 24, width: 1, height: 2 }, [1, 2, 3, 0])],
  ['another kind of image', 'a.gif', aBmp({ bits: 24, width: 1, height: 1 }, [1, 2, 3, 0])],
])('a file with %s is refused', async (_name, path, bytes) => {
  const error = `unsupported or unreadable image file: ${path}`;
  expect(await decodeImage({ path, bytes })).toEqual({ success: false, error });
});

test('a PNG file gives the colours that stand in it, whatever its profile says', async () => {
  const raw = { width: 2, height: 1, channels: 4 } as const;
  const image = sharp(Uint8Array.from([200, 100, 50, 255, 255, 0, 1, 128]), { raw });
  const bytes = await image.withIccProfile('p3').png().toBuffer();
  const stored = await sharp(bytes, { ignoreIcc: true }).raw().toBuffer();
  expect(await decodeImage({ path: 'a.png', bytes })).toEqual({
    success: true,
    width: 2,
    height: 1,
    pixels: swapRedBlue(stored),
  });
});

test('a photograph stands upright', async () => {
  const raw = { width: 2, height: 1, channels: 3 } as const;
  const lying = sharp(Uint8Array.from([255, 255, 255, 0, 0, 0]), { raw });
  const bytes = await lying.withMetadata({ orientation: 6 }).jpeg({ quality: 100 }).toBuffer();
  const white = [255, 255, 255, 255];
  expect(await decodeImage({ path: 'a.jpg', bytes })).toEqual({
    success: true,
    width: 1,
    height: 2,
    pixels: Uint8Array.from([...white, 0, 0, 0, 255]),
  });
});
