/*
 * Puts one small four-coloured image through many formats, compressions and places of storage, and
 * checks that LVGL shows the right colours for each. Encoded files go into a temporary image
 * folder under the names of the cases, and one widget shows each of them. The converted images
 * then go to the simulator, and `squares` reads four pixels of each widget back as letters to
 * compare with the case. All cases share one screen, so a single run covers them for one LVGL
 * version and colour depth.
 */
import { expect } from 'vitest';
import { lvglVersions } from '../../../model/lvgl/versions.ts';
import type { ImageSettings } from '../../../model/resources/image-settings.ts';
import { rotateDecodedImage } from '../../../resources/images/convert/arrange-image.ts';
import { scaleDecodedImage } from '../../../resources/images/convert/scale-image.ts';
import {
  type DecodedImage,
  imageOfWords,
  mapWords,
  opaque,
  pixelWords,
} from '../../../resources/images/decoded-image.ts';
import { encodeBmp } from '../../../resources/images/encode/encode-bmp.ts';
import { encodeImageFile } from '../../../resources/images/encode/encode-image-file.ts';
import { encodePng } from '../../../resources/images/encode/encode-png.ts';
import { anImageFolder, convertedImages } from '../../../testing/converted-images.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import {
  type Picture,
  simulatorPicture,
  testWithSimulator,
} from '../../../testing/run-simulator.ts';
import { encodeGif } from '../../core/images/gif/encode-gif.ts';
import { buildSharedGifPalette } from '../../core/images/gif/shared-gif-palette.ts';

/** With rows that don't fill their last byte when two pixels share one. */
const side = 21;

/** A red, a green and a blue square, and one that is transparent. */
const flag = imageOfWords(
  side,
  side,
  Uint32Array.from({ length: side * side }, (_, index) => {
    // Half of 21 is 10.5, so columns 0 to 10 are left and 11 to 20 are right.
    const isRight = index % side > side / 2;
    // This compares the index and not the row, so the middle row is split: index 220 still counts
    // as above, 221 as below. The pixels that `squares` reads lie well away from there.
    const isBelow = index > (side * side) / 2;
    // The top byte of a word is its alpha, followed by red, green and blue. The fourth square is
    // 0, which turns black wherever alpha is dropped.
    const colors = isBelow ? [0xff0000ff, 0] : [0xffff0000, 0xff00ff00];
    return colors[Number(isRight)] ?? 0;
  }),
);

/**
 * The fields of the first frame are spread after `side`, so a width and height among them take
 * precedence. The palette is built from all frames, since they share it.
 */
const gifOf = (frames: readonly DecodedImage[], delays: readonly number[]) =>
  encodeGif({ width: side, height: side, ...frames[0], delays, ...buildSharedGifPalette(frames) });

/** Begins upside down. */
const aGif = (image: DecodedImage) => gifOf([rotateDecodedImage(image, 180), image], [1, 1]);

/** Shows the flag again when the turned one is taken back, since the last picture is empty. */
function aRestoringGif(): Uint8Array {
  // Filling in the alpha makes the fourth square opaque black, so the turned frame covers the
  // first one completely.
  const onBlack = imageOfWords(
    side,
    side,
    mapWords(pixelWords(flag.pixels), (word) => word | opaque),
  );
  // Every pixel is transparent, so this frame lets through whatever the one before it left behind.
  const nothing = imageOfWords(side, side, new Uint32Array(side * side));
  const gif = Buffer.from(gifOf([onBlack, rotateDecodedImage(onBlack, 180), nothing], [1, 1, 999]));
  let at = 0;
  for (const disposal of [1, 3, 1]) {
    // These three bytes open the graphic control extension of a frame, and the byte after them
    // holds its flags. The next search starts from there and so finds the following frame.
    at = gif.indexOf(Uint8Array.of(0x21, 0xf9, 4), at) + 3;
    // The disposal method sits above the two lowest bits, and bit 0 says that there is a
    // transparent colour. Method 1 keeps the frame and gives 5; method 3 brings back what was
    // there before and gives 13.
    gif[at] = (disposal << 2) | 1;
  }
  return gif;
}

/** Its last row lies below the picture. */
function aLowGif(): Uint8Array {
  const gif = Buffer.from(gifOf([flag], [999]));
  // The extension takes 8 bytes: three that open it, four of data and one that ends it. The image
  // descriptor comes right after.
  const frame = gif.indexOf(Uint8Array.of(0x21, 0xf9, 4)) + 8;
  // Offset 3 of the descriptor is the top position. At 1, the 21 rows reach from 1 to 21, while
  // the last row of the picture is 20.
  gif.writeUInt16LE(1, frame + 3);
  return gif;
}

const files: Readonly<Record<string, Uint8Array>> = {
  png: encodePng(flag),
  bmp: encodeBmp(flag),
  jpg: await encodeImageFile(flag, 'jpg'),
  gif: aGif(flag),
  // GIF87a, which LVGL 8 itself doesn't read
  old: Uint8Array.from(aGif(flag), (byte, index) => (index === 4 ? 0x37 : byte)),
  large: aGif(scaleDecodedImage(flag, 2 * side, 2 * side)),
  slow: gifOf([flag, flag], [999, 999]),
  restoring: aRestoringGif(),
  low: aLowGif(),
};

/** The colours of the squares that lie in a row from left to right, a letter for each. */
function squares(picture: Picture, x: number, y: number): string {
  // The samples lie 5 and 16 pixels into the widget, near the middle of each square, so blurred
  // edges don't matter. The order is top left, top right, bottom left, bottom right.
  const places = [0, 1, 2, 3].map((n) => [x + 5 + 11 * (n % 2), y + 5 + 11 * Math.floor(n / 2)]);
  return places
    .map(([left = 0, top = 0]) => {
      const at = (top * picture.width + left) * 3;
      // Each channel is only told apart as low or high, which tolerates the losses of JPEG and of
      // 16-bit colour.
      const bits = [...picture.pixels.subarray(at, at + 3)].map((value) => Number(value > 127));
      return { '100': 'R', '010': 'G', '001': 'B', '000': 'K', '111': '.' }[bits.join('')] ?? '?';
    })
    .join('');
}

/**
 * The name is both the file in the image folder and the `src` of the widget, and its ending picks
 * the widget type. The second entry picks the content from `files`.
 */
type Case = readonly [
  name: string,
  file: keyof typeof files,
  shown: string,
  settings?: Partial<ImageSettings>,
];

const storedAs = (fileFormat: string, path?: string): Partial<ImageSettings> => ({
  storage: { source: 'file', fileFormat, path },
});
/**
 * The macro must be among those of the project in the test below.
 */
const virtual = { storage: { source: 'virtual', macro: 'FLASH_DATA' } } as const;

/**
 * A dot is a white square, as where the screen shows through the transparent one, and K is a black
 * one, as where the format has no alpha. Turned by 90 degrees, RGB. becomes BR.G: blue moves up to
 * the top left and red to the top right.
 */
const cases: readonly Case[] = [
  ...(['NONE', 'RLE', 'L4'] as const).flatMap((compression): Case[] => [
    [`opaque_${compression}.png`, 'png', 'RGBK', { compression, colorFormat: 'TRUE_COLOR' }],
    [`alpha_${compression}.png`, 'png', 'RGB.', { compression }],
    [`colors_${compression}.png`, 'png', 'RGBK', { compression, colorFormat: 'INDEXED_8BIT' }],
    [`both_${compression}.png`, 'png', 'RGB.', { compression, colorFormat: 'INDEXED_8BIT_ALPHA' }],
  ]),
  ['stored.png', 'png', 'RGB.', storedAs('bin')],
  ['small.png', 'png', 'RGB.', { ...storedAs('bin'), compression: 'RLE' }],
  ['colors.png', 'png', 'RGB.', { ...storedAs('bin'), colorFormat: 'INDEXED_8BIT_ALPHA' }],
  ['as_it_is.png', 'png', 'RGB.', storedAs('png', 'A:/ui/Flag.PNG')],
  ['stored.bmp', 'bmp', 'RGBK', { ...storedAs('bmp'), colorFormat: 'TRUE_COLOR' }],
  ['stored.jpg', 'jpg', 'RGB.', storedAs('jpg')],
  ['no_bin.png', 'png', 'RGB.', storedAs('png', 'A:/ui/flag_7.bin')],
  ['no_bin.jpg', 'jpg', 'RGB.', storedAs('jpg', 'A:/ui/photo')],
  ['photo.jpeg', 'jpg', 'RGB.', storedAs('jpeg')],
  ['virtual.png', 'png', 'RGB.', virtual],
  ['packed.png', 'png', 'RGB.', { ...virtual, compression: 'RLE' }],
  ['turned.png', 'png', 'BR.G', { rotation: 90 }],
  ['own.gif', 'gif', 'RGB.'],
  ['old.gif', 'old', 'RGB.'],
  ['large.gif', 'large', 'RGB.'],
  ['slow.gif', 'slow', 'RGB.'],
  ['restoring.gif', 'restoring', 'RGBK'],
  ['low.gif', 'low', 'RGB.'],
];

const displays = lvglVersions.flatMap(({ id, colorDepths }) =>
  colorDepths.filter((depth) => depth >= 16).map((colorDepth) => ({ id, colorDepth })),
);

for (const { id: lvglVersion, colorDepth } of displays) {
  const title = `LVGL ${lvglVersion} shows an image in ${colorDepth} bits in whatever way it is kept`;
  testWithSimulator(title, async () => {
    // The keys of `files` are plain strings to the compiler, so a misspelt one isn't caught there
    // and gives an empty file.
    const projectDir = anImageFolder(
      Object.fromEntries(cases.map(([name, file]) => [name, files[file] ?? new Uint8Array()])),
      Object.fromEntries(cases.map(([name, , , settings = {}]) => [name, settings])),
    );
    // Eight widgets fit in a row at steps of 30 pixels. The 30 cases fill four rows, the last at y
    // = 90, so the display of 240 by 120 has room for 32; more cases need a higher one.
    const widgets = cases.map(([src], index) =>
      aWidget(src.endsWith('.gif') ? 'lv_gif' : 'lv_img', {
        id: `image${index}`,
        x: (index % 8) * 30,
        y: Math.floor(index / 8) * 30,
        w: side,
        h: side,
        properties: { src },
      }),
    );
    const project = aProject({
      lvglVersion,
      display: { width: 240, height: 120, colorDepth },
      screens: [aScreen({ widgets })],
      macros: [{ name: 'FLASH_DATA', value: '0x90000000', kind: 'user' }],
    });
    const images = await convertedImages(project, projectDir);
    // The GIFs of `aGif` match only while their second frame is on show, since the first one would
    // read .BGR.
    const picture = await simulatorPicture(project, { ...images, ticks: 10 });
    // The names are compared along with the letters, so that a failure tells which case it belongs
    // to.
    expect(widgets.map(({ x, y, properties }) => [properties.src, squares(picture, x, y)])).toEqual(
      cases.map(([name, , shown]) => [name, shown]),
    );
  });
}
