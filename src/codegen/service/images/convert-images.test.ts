/*
 * Converts the images of small made-up projects and checks what comes back: symbol names, files,
 * errors and warnings. The helpers build tiny pictures and the widgets that show them, with sizes
 * that return in the expected names. A test first fills a project folder, then describes a project
 * that refers to it, and passes both to the conversion. Some tests convert the same folder again
 * after a change, so there the order of the steps matters.
 */
import { expect, test, vi } from 'vitest';
import type { ImageSettings, ImageStorage } from '../../../model/resources/image-settings.ts';
import { imageOfWords } from '../../../resources/images/decoded-image.ts';
import { encodePng } from '../../../resources/images/encode/encode-png.ts';
import { anImageFolder, convertImagesHere } from '../../../testing/converted-images.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { sampleImages } from '../../../testing/sample-images.ts';
import { writeFiles } from '../../../testing/write-files.ts';
import { encodeGif } from '../../core/images/gif/encode-gif.ts';
import { listFiles } from '../files/list-files.ts';
import { designImageTasks } from './design-image-tasks.ts';

const aPng = (width = 4, color = 0xff8040ff) =>
  encodePng(imageOfWords(width, 2, new Uint32Array(width * 2).fill(color)));

const aGif = (width: number) => {
  const frames = [new Uint8Array(width * 2)];
  return encodeGif({ width, height: 2, palette: [0x8040ff], frames, delays: [0] });
};

/**
 * The width is part of the id, so `img_8` is the widget 8 wide, and an action can target it. The
 * height of 9 returns in the expected names, as in `fit_8x9`.
 */
const image = (src: string, w: number, properties = {}) =>
  aWidget('lv_img', { id: `img_${w}`, w, h: 9, properties: { src, ...properties } });

const gif = (src: string, w: number) => aWidget('lv_gif', { w, h: 2, properties: { src } });

const style = (property: string, value: string, part = 'main') => ({
  property,
  part,
  state: 'default',
  value,
});

// The paths collide once they become C names: `a/logo.png` and `a_logo.png` both lead to
// `img_a_logo`, and `logo_fit_9x9.png` has the name that a 9x9 copy of `logo.jpg` would get. One
// of the two then takes its extension or a number along, as in `img_a_logo_png_center_8x9` and
// `img_logo_fit_9x9_2`.
test('each way in which a design shows an image has a copy with a name of its own', async () => {
  const names = [
    'a/logo.png',
    'a_logo.png',
    'logo.jpg',
    'logo.png',
    'logo_fit_9x9.png',
    'mine.png',
  ];
  const images = Object.fromEntries(names.map((name) => [name, aPng()]));
  // No widget shows `mine.png` or `unused.png`. Only the first has a reference name, and only the
  // first is expected among the results.
  const projectDir = anImageFolder(
    { ...images, 'broken.png': Uint8Array.of(1), 'unused.png': aPng() },
    { 'mine.png': { referenceName: 'mine' } },
  );
  const show = { property: 'image', value: 'logo.png' } as const;
  // The action gives `img_8` another image. That widget is 8x9 and set to CENTER, so `logo.png`
  // needs a copy of that size and mode.
  const action = {
    id: '1',
    type: 'set-style',
    targetWidgetId: 'img_8',
    valueChanges: [show],
  } as const;
  const timer = {
    id: '1',
    name: 'later',
    varName: 'later',
    periodMs: 1,
    autoStart: true,
    actions: [action],
  };
  // The spaces around the second path have to be trimmed. A widget of width 0 has no size to fit,
  // so its image stays under its plain path, as does the one that the list takes from a style.
  const widgets = [
    image('a/logo.png', 9),
    image(' a/logo.png ', 9, { fill_mode: 'TILE' }),
    image('a_logo.png', 8, { fill_mode: 'CENTER' }),
    image('logo.jpg', 9),
    image('logo_fit_9x9.png', 0),
    image('broken.png', 9),
    image('../../gone.png', 9),
    aWidget('lv_list', { styleChanges: [style('bg_img_src', 'a/logo.png', 'item_btn')] }),
  ];
  const screen = aScreen({ widgets, backgroundImage: 'a/logo.png', timers: [timer] });
  const project = aProject({
    display: { width: 20, height: 10, colorDepth: 32 },
    screens: [screen],
  });
  const {
    images: converted,
    errors,
    warnings,
  } = await convertImagesHere({ project, projectDir, isDryRun: false });

  expect(errors).toEqual([]);
  const messageParams = { count: 2, images: 'broken.png, ../../gone.png', maxSide: 2047 };
  expect(warnings).toEqual([{ messageKey: 'logs.codegen.imagesUnreadable', messageParams }]);
  expect(Object.fromEntries(converted.imageNameByPath)).toEqual({
    'a/logo.png': 'img_a_logo',
    'logo_fit_9x9.png': 'img_logo_fit_9x9',
    'a/logo.png\n9x9\nSTRETCH': 'img_a_logo_fit_9x9',
    'a/logo.png\n9x9\nTILE': 'img_a_logo_tile_9x9',
    'a_logo.png\n8x9\nCENTER': 'img_a_logo_png_center_8x9',
    'logo.jpg\n9x9\nSTRETCH': 'img_logo_fit_9x9_2',
    'logo.png\n8x9\nCENTER': 'img_logo_png_center_8x9',
    'mine.png': 'img_mine',
  });
  expect([...converted.screenBackgroundImageNameByPath]).toEqual([
    ['a/logo.png', 'img_a_logo_bg_20x10'],
  ]);
  // Cuts off `generated/image/`, which is 16 characters, and `.c`: `generated/image/img_mine.c`
  // becomes `img_mine`. The sets then show that no name lacks its file and no file lacks its name.
  const symbols = converted.files.map(({ relativePath }) => relativePath.slice(16, -2));
  expect(new Set(symbols)).toEqual(
    new Set([...converted.imageNameByPath.values(), 'img_a_logo_bg_20x10']),
  );
});

// Windows counts the whole path instead.
test.skipIf(process.platform === 'win32')(
  'a name that a file system just takes stops nothing',
  async () => {
    // The 240 letters leave little room: with `img_` in front and `_fit_9x9.c` behind they make
    // 254, where common file systems take up to 255 in one name.
    const name = `${'a'.repeat(240)}.png`;
    // The file name on the card is 13 characters longer than the 244 of the image, so 257, and the
    // export has to fail.
    const settings = { 'b.png': {}, [`b${name}`]: onCard({ path: `way-too-long-${name}` }) };
    const projectDir = anImageFolder(
      { [name]: aPng(), [`b${name}`]: aPng(), 'b.png': aPng() },
      settings,
    );
    const widgets = [image(name, 9), image('b.png', 8), image(`b${name}`, 7), image(`b${name}`, 6)];
    const project = aProject({
      screens: [aScreen({ widgets })],
      storageMedia: [{ id: 'sd', name: 'Card', letter: 'S', rootDir: 'ui' }],
    });
    const { images: converted, errors } = await convertImagesHere({
      project,
      projectDir,
      isDryRun: false,
    });
    expect(errors).toEqual([expect.stringMatching(/^image export failed: ENAMETOOLONG/)]);
    const files = Object.fromEntries(
      converted.files.map((file) => [file.relativePath, file.content]),
    );
    writeFiles(projectDir, files);
    // Both copies of the third image belong on the card, so two compiled images remain.
    expect(Object.keys(files)).toHaveLength(2);
  },
);

test('all images that are left out have their names in the log', async () => {
  const names = Array.from({ length: 27 }, (_, index) => `photo ${index}.png`);
  const project = aProject({
    screens: [aScreen({ widgets: names.map((name) => image(name, 9)) })],
  });
  const { warnings } = await convertImagesHere({
    project,
    projectDir: anImageFolder({}),
    isDryRun: false,
  });
  expect(warnings?.[0]?.messageParams).toMatchObject({ count: 27, images: names.join(', ') });
});

test('an image for a widget of any size costs no more memory than there is', async () => {
  // Stretched to this box the flag would have over 400 billion pixels. The size has to be compared
  // with the limit before a pixel is made, so that the test ends with a warning and not out of
  // memory.
  const widgets = [aWidget('lv_img', { w: 2 ** 31 - 1, h: 200, properties: { src: 'flag.png' } })];
  const { warnings } = await convertImagesHere({
    project: aProject({ screens: [aScreen({ widgets })] }),
    projectDir: anImageFolder({ 'flag.png': sampleImages['flag.png'] }),
    isDryRun: false,
  });
  expect(warnings?.map(({ messageKey }) => messageKey)).toEqual(['logs.codegen.imagesTooLarge']);
});

/**
 * The medium `sd` has to be among the `storageMedia` of a project that uses this. The given fields
 * come last and so replace the defaults, as `media: 'gone'` does.
 */
const onCard = (fields: Partial<ImageStorage> = {}) =>
  ({ storage: { source: 'file', fileFormat: 'png', media: 'sd', ...fields } }) as const;

test('images outside the program are exported, each to a path of its own', async () => {
  const settings: Readonly<Record<string, Partial<ImageSettings>>> = {
    'logo.png': onCard({ path: 'logo.png', variants: { FIT_7X9: { path: 'seven.png' } } }),
    'packed.png': { ...onCard(), compression: 'RLE' },
    'icon.png': onCard({ fileFormat: 'bin', path: 'icon.img' }),
    'wide.png': onCard({ fileFormat: 'bin' }),
    'lost.png': onCard({ media: 'gone' }),
    'flash.png': { storage: { source: 'virtual', macro: 'FLASH_DATA' } },
  };
  const names = Object.keys(settings);
  const images = Object.fromEntries(names.map((name) => [name, aPng()]));
  // 2048 pixels are one more than the limit of 2047 that the warning states.
  const projectDir = anImageFolder({ ...images, 'wide.png': aPng(2048) }, settings);
  const widgets = [
    ...[7, 8, 9].map((size) => image('logo.png', size)),
    aWidget('lv_obj', {
      styleChanges: names.slice(1).map((name) => style('arc_img_src', name)),
    }),
  ];
  const project = aProject({
    screens: [aScreen({ widgets })],
    storageMedia: [{ id: 'sd', name: 'Card', letter: 'S', rootDir: 'ui' }],
    macros: [{ name: 'FLASH_DATA', value: '0x90000000\n+ 1', kind: 'user' }],
  });
  const convert = (isDryRun = false) => convertImagesHere({ project, projectDir, isDryRun });
  const exported = () => listFiles(projectDir, 'generated');

  await convert(true);
  expect(await exported()).toEqual([]);
  const { images: converted, errors, warnings } = await convert();
  // The copy 7 wide has its own path, the first without one takes `logo.png` as it is, and the
  // next adds its kind and size. `wide.png`, `lost.png` and `flash.png` are absent, since none of
  // them ends up as a file on the card.
  expect(Object.fromEntries(converted.filePathBySymbol)).toEqual({
    img_icon: 'S:/ui/icon.img',
    img_logo_fit_7x9: 'S:/ui/seven.png',
    img_logo_fit_8x9: 'S:/ui/logo.png',
    img_logo_fit_9x9: 'S:/ui/logo_fit_9x9.png',
    img_packed: 'S:/ui/packed.png',
  });
  expect(errors).toEqual([
    'packed.png: compression is not applied to file storage images',
    'icon.png: LVGL 8 only decodes BIN images whose file name ends with ".bin" ("S:/ui/icon.img")',
    'lost.png: storage medium "gone" is not defined, falling back to internal storage',
  ]);
  const messageParams = { count: 1, images: 'wide.png', maxSide: 2047 };
  expect(warnings).toEqual([{ messageKey: 'logs.codegen.imagesTooLarge', messageParams }]);
  const folder = 'generated/storage_export';
  const files = [
    `${folder}/image/image_layout.json`,
    `${folder}/image/ui_virtual_img_img_flash.c`,
    ...['icon.img', 'logo.png', 'logo_fit_9x9.png', 'packed.png', 'seven.png'].map(
      (name) => `${folder}/ui/${name}`,
    ),
  ];
  expect(await exported()).toEqual(files);

  // Without settings nothing is stored outside the program any more. The next export has to remove
  // what the last one left, and the macros are undefined, not an empty list.
  writeFiles(projectDir, { 'assets/images/.kz54-image-settings.json': '{}' });
  expect(await convert()).toMatchObject({ errors: [], variantMacros: undefined });
  expect(await exported()).toEqual([]);
});

test('an image at an address tells which macros its copies need', async () => {
  const projectDir = anImageFolder(
    { 'logo.png': aPng() },
    {
      'logo.png': {
        storage: {
          source: 'virtual',
          macro: 'LOGO_DATA',
          variants: { FIT_7X9: { macro: 'SEVEN' } },
        },
      },
    },
  );
  const project = aProject({
    screens: [aScreen({ widgets: [7, 8].map((size) => image('logo.png', size)) })],
    macros: [
      { name: 'LOGO_DATA', value: '1', kind: 'system' },
      { name: 'SEVEN', value: '(BASE\n+ 7)', kind: 'user' },
    ],
  });
  const { images, variantMacros } = await convertImagesHere({
    project,
    projectDir,
    isDryRun: true,
  });
  // The copy 7 wide names `SEVEN`, which the project defines, so only the one 8 wide is reported.
  // Its name is the image's macro with the variant put inside: `LOGO_DATA` becomes
  // `LOGO_FIT_8X9_DATA`.
  expect(variantMacros).toEqual([
    { ref: 'logo.png', variant: 'FIT_8X9', name: 'LOGO_FIT_8X9_DATA' },
  ]);
  // A `#define` ends with its line, so the line break in the value of `SEVEN` has to become a
  // space.
  const addresses = images.files.map(({ content }) => /#define \w+ [(0].*/.exec(content)?.[0]);
  expect(addresses).toEqual(['#define SEVEN (BASE + 7)', '#define LOGO_FIT_8X9_DATA 0x24000000']);
});

test('an animation is made once for each size, and keeps its own where it can', async () => {
  const projectDir = anImageFolder({
    'cat.gif': aGif(4),
    'cat_8x2.gif': aGif(8),
    'Cat.GIF': aGif(4),
    'no.gif': aPng(),
  });
  const widgets = [
    gif('cat.gif', 8),
    gif('cat.gif', 4),
    gif('cat_8x2.gif', 0),
    gif('Cat.GIF', 8),
    gif('no.gif', 4),
  ];
  const project = aProject({ screens: [aScreen({ widgets })] });
  const { images } = await convertImagesHere({ project, projectDir, isDryRun: true });
  // The plain key of `cat.gif` leads to the 4x2 original although the 8x2 copy is shown first,
  // while `Cat.GIF` has only a resampled copy. That one can't be `gif_Cat_8x2`, which differs from
  // `gif_cat_8x2` only in case, so it gets `_2`. `no.gif` holds a PNG and has no key.
  expect(Object.fromEntries(images.imageNameByPath)).toEqual({
    'gif:cat.gif': 'gif_cat_gif|4|2',
    'gif:cat.gif@8x2': 'gif_cat_gif_8x2|8|2',
    'gif:cat.gif@4x2': 'gif_cat_gif|4|2',
    'gif:cat_8x2.gif': 'gif_cat_8x2|8|2',
    'gif:cat_8x2.gif@0x2': 'gif_cat_8x2|8|2',
    'gif:Cat.GIF': 'gif_Cat_8x2_2|8|2',
    'gif:Cat.GIF@8x2': 'gif_Cat_8x2_2|8|2',
  });
  expect(images.files.map(({ relativePath }) => relativePath)).toEqual(
    ['cat_gif_8x2', 'cat_gif', 'cat_8x2', 'Cat_8x2_2'].map(
      (name) => `generated/image/gif_${name}.c`,
    ),
  );
});

test('an image is converted again when it has changed, and not when something else has', async () => {
  const convertImage = vi.spyOn(designImageTasks, 'convertDesignImage');
  const projectDir = anImageFolder({ 'a.png': aPng(), 'b.png': aPng() });
  const widgets = [image('a.png', 9), image('b.png', 9)];
  const project = aProject({ screens: [aScreen({ widgets })] });
  const conversions = async () => {
    convertImage.mockClear();
    await convertImagesHere({ project, projectDir, isDryRun: false });
    return convertImage.mock.calls.length;
  };
  expect(await conversions()).toBe(2);
  // Only the bytes of `a.png` change, from 4 to 5 pixels wide, so the result for `b.png` has to be
  // reused. The run after that finds nothing new.
  writeFiles(projectDir, { 'assets/images/a.png': aPng(5) });
  expect(await conversions()).toBe(1);
  expect(await conversions()).toBe(0);
});
