/*
 * Runs decodeImage on files made in memory and compares the blue, green, red, alpha bytes, or the
 * refusal, that come back. BMP files are put together by hand from a header, a palette and
 * ready-made rows, so that each case controls every byte that matters to it. PNG, JPEG and GIF
 * files come from sharp, and some are then cut short or patched to claim another size. A failed
 * decode falls back to empty pixels in several tests, which makes their comparison fail instead of
 * throwing.
 */
import { crc32 } from 'node:zlib';
import sharp, { type Sharp } from 'sharp';
import { expect, test } from 'vitest';
import { decodeImage } from './decode-image.ts';

interface BmpOptions {
  readonly bits: number;
  readonly width: number;
  readonly height: number;
  readonly compression?: number;
  readonly palette?: readonly number[];
}

/**
 * The rows go in as given: the caller fills each up to four bytes and puts them in the order that
 * the sign of the height asks for.
 */
function aBmp(options: BmpOptions, ...rows: readonly (readonly number[])[]): Uint8Array {
  const { bits, width, height, compression = 0, palette = [] } = options;
  const header = Buffer.alloc(54);
  header.write('BM');
  // The pixels start behind the palette: two entries of four bytes put them at 54 + 8 = 62.
  header.writeUInt32LE(54 + palette.length, 10);
  header.writeUInt32LE(40, 14);
  header.writeInt32LE(width, 18);
  // Signed, since a negative height means that the rows run from the top.
  header.writeInt32LE(height, 22);
  header.writeUInt16LE(bits, 28);
  header.writeUInt32LE(compression, 30);
  return Uint8Array.from([...header, ...palette, ...rows.flat()]);
}

/**
 * Palette entries are blue, green, red and a fourth byte that the expected pixels replace with an
 * alpha of 255.
 */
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

// Without a PNG or JPEG signature, the path decides who reads the file. That is why the SVG text
// named a.png ends at the BMP decoder, and why a BMP file that would be readable is refused under
// the name a.gif.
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

test('inks look as in a browser, with a profile and without', async () => {
  const colors = [255, 0, 0, 255, 255, 255, 0, 0, 0];
  // Each of the three colours becomes a stripe 16 pixels wide, so that JPEG blocks of 8 pixels
  // don't mix neighbours.
  const image = sharp(Uint8Array.from(colors), { raw: { width: 3, height: 1, channels: 3 } })
    .resize(48, 16, { kernel: 'nearest' })
    .toColourspace('cmyk');
  const shown = async (file: Sharp) => {
    const bytes = await file.jpeg({ quality: 100, chromaSubsampling: '4:4:4' }).toBuffer();
    const decoded = await decodeImage({ path: 'a.jpg', bytes });
    const { pixels } = decoded.success ? decoded : { pixels: [] };
    // Columns 8, 24 and 40 lie in the middle of the stripes.
    return [8, 24, 40].map((x) => [...pixels.slice(x * 4, x * 4 + 4)]);
  };
  expect(await shown(image.clone())).toEqual([
    [0, 0, 255, 255],
    [255, 255, 255, 255],
    [0, 0, 0, 255],
  ]);
  // The exact colours depend on the profile, so red only has to be low in blue and green and high
  // in red and alpha.
  const [red = []] = await shown(image.clone().withIccProfile('cmyk'));
  expect(red.map((value) => value > 127)).toEqual([false, false, true, true]);
});

test('a damaged JPEG file shows what is left of it', async () => {
  const create = { width: 99, height: 99, channels: 3, background: '#3366cc' } as const;
  const bytes = await sharp({ create }).jpeg().toBuffer();
  // The cut takes the end marker and the last of the compressed data, while the header with the
  // size stays.
  const decoded = await decodeImage({ path: 'a.jpg', bytes: bytes.subarray(0, -20) });
  expect(decoded).toMatchObject({ success: true, width: 99, height: 99 });
  // The blue, green and red of #3366cc are 204, 102 and 51; JPEG rounding makes the last one 50.
  expect([...(decoded.success ? decoded.pixels.subarray(0, 4) : [])]).toEqual([204, 102, 50, 255]);
});

test.each(['png', 'gif'])(
  'a %s file that claims 13,000 x 10,000 pixels is refused',
  async (type) => {
    const create = { width: 9, height: 9, channels: 3, background: '#fff' } as const;
    const bytes = await sharp({ create })
      .toFormat(type as 'png')
      .toBuffer();
    if (type === 'png') {
      // The width and height in the header chunk. 13,000 x 10,000 is 130,000,000 pixels, above the
      // limit of 67,108,864.
      bytes.writeUInt32BE(13_000, 16);
      bytes.writeUInt32BE(10_000, 20);
      // The checksum covers the chunk's type and its 13 bytes of data, 12 up to 29. Left as it
      // was, it would have the file refused as damaged, whatever its size.
      bytes.writeUInt32BE(crc32(bytes.subarray(12, 29)), 29);
    } else {
      // Only the screen size is changed, which GIF stores with the low byte first and without a
      // checksum; the frame keeps its 9 x 9 pixels.
      bytes.writeUInt16LE(13_000, 6);
      bytes.writeUInt16LE(10_000, 8);
    }
    expect(await decodeImage({ path: `a.${type}`, bytes })).toMatchObject({ success: false });
  },
);

test.each(['png', 'jpeg'] as const)('a %s file shows the colours of its profile', async (type) => {
  const create = { width: 9, height: 9, channels: 3, background: '#c86432' } as const;
  const image = sharp({ create }).toFormat(type, { quality: 100, chromaSubsampling: '4:4:4' });
  for (const profile of ['srgb', 'p3']) {
    // The pixels are converted to the profile as it is attached, so for p3 the stored numbers
    // differ from #c86432 and have to be converted back.
    const bytes = await image.clone().withIccProfile(profile).toBuffer();
    const decoded = await decodeImage({ path: 'a', bytes });
    const [blue = 0, green = 0, red = 0] = decoded.success ? decoded.pixels : [];
    // #c86432 is red 200, green 100, blue 50. Up to 2 off is allowed for rounding and JPEG loss.
    const off = Math.max(Math.abs(blue - 50), Math.abs(green - 100), Math.abs(red - 200));
    expect(off).toBeLessThan(3);
  }
});

test('a photograph stands upright', async () => {
  const raw = { width: 2, height: 1, channels: 3 } as const;
  const lying = sharp(Uint8Array.from([255, 255, 255, 0, 0, 0]), { raw });
  // Orientation 6 asks for a quarter turn clockwise: the left pixel, white, ends up on top, and 2
  // x 1 becomes 1 x 2.
  const bytes = await lying.withMetadata({ orientation: 6 }).jpeg({ quality: 100 }).toBuffer();
  const white = [255, 255, 255, 255];
  expect(await decodeImage({ path: 'a.jpg', bytes })).toEqual({
    success: true,
    width: 1,
    height: 2,
    pixels: Uint8Array.from([...white, 0, 0, 0, 255]),
  });
});
