/*
 * Tests the import of images into a project and the change of their settings, with real temporary
 * folders and a page that gives one fixed answer. The import tests compare the copied bytes and
 * the calls that reach the page; the settings tests read the settings back from the project after
 * each change. Refusals are compared by their message, and several tests also check that a refused
 * call has left the project as it was.
 */
import { mkdirSync, readFileSync, symlinkSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { McpToolException } from '../../bridge/tool-exception.ts';
import { readImageSettings } from '../../resources/images/image-settings-file.ts';
import { imageService } from '../../testing/image-service.ts';
import { hasLinks } from '../../testing/links.ts';
import { sampleImages } from '../../testing/sample-images.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import type { ToolResult } from '../calls/tool-result.ts';
import type { ArgsOf } from '../catalogue/catalogue.ts';
import { imageSettingsSet } from './image-settings-set.ts';
import { imageImport } from './import-assets.ts';

const png = Buffer.from(sampleImages['flag.png']);
const { signal } = new AbortController();

/**
 * The given images are only names on the page's list; no files are written for them. That is
 * enough for the settings tests, while the import tests bring their own files.
 */
function aProject(images: readonly string[] = []) {
  const projectDir = aTempFolder();
  mkdirSync(join(projectDir, 'assets', 'images'), { recursive: true });
  const asked: string[] = [];
  const context = {
    getProjectDir: () => projectDir,
    importImage: imageService.imageImport,
    // The answer is the same for every tool, and only the tool's name is recorded.
    async askPage(tool: string): Promise<ToolResult> {
      asked.push(tool);
      // The letter and the root folder make up the start of the final paths expected below,
      // S:/ui/.
      const storageMedia = [{ id: 'sd', name: 'SD', letter: 'S', rootDir: 'ui' }];
      return { ok: true, data: { images: { items: images }, storageMedia, colorDepth: 32 } };
    },
  };
  return { projectDir, context, asked };
}

/**
 * Turns a refusal into its message. Work that succeeds gives 'no error', which no test expects.
 */
const errorOf = (work: Promise<unknown>) =>
  work.then(
    () => 'no error',
    (error: McpToolException) => error.error.message,
  );

test('an image is copied into the project and put on its list', async () => {
  const { projectDir, context, asked } = aProject();
  const sourcePath = join(aTempFolder(), 'logo.png');
  writeFileSync(sourcePath, png);
  // This folder is not there yet below assets/images, so the import has to create it.
  const request = { sourcePath, targetFolder: 'icons/home' };
  expect(await imageImport(context, request, signal)).toMatchObject({
    ok: true,
    data: { relativePath: 'icons/home/logo.png', width: 48, height: 48, registered: true },
  });
  // The copy has the same bytes as the source: the image is not encoded anew.
  expect(readFileSync(join(projectDir, 'assets/images/icons/home/logo.png'))).toEqual(png);
  expect(asked).toEqual(['asset_register']);
  // The file is now in place and the request does not ask to overwrite, so the same call is
  // refused.
  expect(await errorOf(imageImport(context, request, signal))).toContain('already exists');
});

test('a damaged image neither comes in nor takes the place of a good one', async () => {
  const { projectDir, context, asked } = aProject();
  const sourcePath = join(aTempFolder(), 'logo.png');
  writeFileSync(sourcePath, png);
  await imageImport(context, { sourcePath }, signal);
  // 40 bytes are more than the 8 of the PNG signature, so the file still starts like an image. It
  // is refused with another message than a text file named .png.
  writeFileSync(sourcePath, png.subarray(0, 40));
  // With 'overwrite' the existing file is no reason to refuse, so the damage must be.
  const request = { sourcePath, overwrite: true };
  expect(await errorOf(imageImport(context, request, signal))).toBe('Importing the image failed.');
  // The good image is still there byte for byte, which shows that the new one is not written over
  // it before it proves readable.
  expect(readFileSync(join(projectDir, 'assets/images/logo.png'))).toEqual(png);
  // The one entry is from the first import; the failed one registers nothing.
  expect(asked).toEqual(['asset_register']);
});

test('only a plain file is taken that is what its name says', async () => {
  const { context } = aProject();
  const folder = aTempFolder();
  const inFolder = (name: string, content: string | Uint8Array) => {
    writeFileSync(join(folder, name), content);
    return join(folder, name);
  };
  const logo = inFolder('logo.png', png);
  // Where links cannot be made, link.png is missing, and its case below expects the message for a
  // missing file.
  if (hasLinks) symlinkSync(logo, join(folder, 'link.png'));
  // A folder with the name of an image passes a check of the ending, so its type has to be looked
  // at.
  mkdirSync(join(folder, 'folder.png'));
  // Pairs of a path and the full message. The big file is a single byte over 8 MB, which is why
  // its message still says 8.0 MB.
  const cases = [
    ['logo.png', 'sourcePath must be an absolute path.'],
    ['//server/logo.png', 'Network paths and device paths are not accepted.'],
    [`${folder}/../logo.png`, 'sourcePath must not contain ".." segments.'],
    [inFolder('key.pem', 'x'), '"key.pem" is not a supported image file.'],
    [inFolder('fake.png', 'text'), 'The content of "fake.png" is not a real .png image.'],
    [inFolder('empty.png', ''), '"empty.png" is empty.'],
    [
      inFolder('big.png', new Uint8Array(8 * 1024 * 1024 + 1)),
      '"big.png" is 8.0 MB, more than the 8 MB limit for image files.',
    ],
    [
      join(folder, 'link.png'),
      hasLinks
        ? '"link.png" is a link; only regular files are accepted.'
        : 'The file "link.png" does not exist or cannot be read.',
    ],
    [join(folder, 'folder.png'), '"folder.png" is not a file.'],
  ] as const;
  // The imports run side by side, but the results keep the order of the cases, so one comparison
  // shows all wrong messages together.
  const told = await Promise.all(
    cases.map(([sourcePath]) => errorOf(imageImport(context, { sourcePath }, signal))),
  );
  expect(told).toEqual(cases.map(([, message]) => message));
});

type SettingsArgs = ArgsOf<'image_settings_set'>;

test('several images change together, and a dry run only tells', async () => {
  const images = ['a.png', 'icons/b.jpg'];
  const { projectDir, context, asked } = aProject(images);
  const args: SettingsArgs = { images, colorFormat: 'INDEXED_8BIT', storageSource: 'file' };
  // Expected of the dry run and of the real one, so the preview has to tell what will happen. The
  // image icons/b.jpg is stored as b.jpg, without its folder.
  const summary = {
    changedImages: 2,
    images: [
      { path: 'a.png', storageFileFormat: 'png', storageMedia: 'sd', finalPath: 'S:/ui/a.png' },
      { path: 'icons/b.jpg', finalPath: 'S:/ui/b.jpg', changed: ['colorFormat', 'storage'] },
    ],
  };
  expect(await imageSettingsSet(context, { ...args, dryRun: true }, signal)).toMatchObject({
    data: { applied: false, dryRun: true, ...summary },
  });
  // The dry run has written no settings.
  expect(await readImageSettings(projectDir)).toEqual({});

  // Emptied in place, because the context goes on pushing into this same array.
  asked.length = 0;
  expect(await imageSettingsSet(context, args, signal)).toMatchObject({
    data: { applied: true, ...summary },
  });
  // The page is asked for its images before the change and told to sync after it.
  expect(asked).toEqual(['resource_list', 'image_settings_sync']);
  expect(await readImageSettings(projectDir)).toMatchObject({
    'a.png': { colorFormat: 'INDEXED_8BIT', storage: { source: 'file', path: 'a.png' } },
    'icons/b.jpg': { colorFormat: 'INDEXED_8BIT' },
  });
  // Settings that are already in force count as no change, so nothing is applied.
  expect(await imageSettingsSet(context, args, signal)).toMatchObject({
    data: { applied: false, changedImages: 0 },
  });
  // Going back to 'direct' removes the whole storage entry and leaves no half-filled one.
  await imageSettingsSet(context, { images: ['a.png'], storageSource: 'direct' }, signal);
  expect((await readImageSettings(projectDir))['a.png']).not.toHaveProperty('storage');
});

// A row holds the settings and the exact message, which begins with the argument at fault.
// Compression L4 is refused because a.png has no settings yet and would be TRUE_COLOR_ALPHA, not
// an INDEXED format.
test.each<[Omit<SettingsArgs, 'images'>, string]>([
  [{}, 'arguments: no setting given.'],
  [
    { compression: 'L4' },
    'compression: L4 needs an INDEXED colorFormat but a.png would be TRUE_COLOR_ALPHA.',
  ],
  [{ storageMedia: 'sd' }, 'storageMedia: the image is not stored in a file system.'],
  [
    { storageSource: 'direct', storagePath: 'a' },
    'storagePath: only valid with storageSource "file".',
  ],
  [
    { storageSource: 'file', storageMedia: 'x' },
    'storageMedia: storage medium "x" does not exist in the project.',
  ],
  [
    { storageSource: 'file', storageFileFormat: 'jpg' },
    'storageFileFormat: "jpg" is not available for a.png.',
  ],
  [
    { storageSource: 'file', storagePath: '../a' },
    'storagePath: "../a" is not a valid storage path.',
  ],
])('refuses the settings %o', async (args, message) => {
  const { context } = aProject(['a.png']);
  const told = errorOf(imageSettingsSet(context, { images: ['a.png'], ...args }, signal));
  expect(await told).toBe(message);
});

// The stored path drops the image's folder, so a/logo.png and b/logo.png would both become
// logo.png. A number keeps them apart.
test('images of one name in two folders keep a file each', async () => {
  const images = ['a/logo.png', 'b/logo.png'];
  const { projectDir, context } = aProject([...images, 'c/logo.png']);
  const files = async () => {
    const settings = await readImageSettings(projectDir);
    return Object.values(settings).map(({ storage }) => storage?.path);
  };
  await imageSettingsSet(context, { images, storageSource: 'file' }, signal);
  // A separate call, so the third number shows that names taken by earlier calls are respected
  // too.
  await imageSettingsSet(context, { images: ['c/logo.png'], storageSource: 'file' }, signal);
  expect(await files()).toEqual(['logo.png', 'logo_2.png', 'logo_3.png']);
  const again = { images: [...images, 'c/logo.png'], storageSource: 'file' } as const;
  // Setting the same again must not renumber: an image's own file is no clash for it. The list is
  // copied because 'as const' makes it readonly.
  expect(
    await imageSettingsSet(context, { ...again, images: [...again.images] }, signal),
  ).toMatchObject({ data: { changedImages: 0 } });
  // Only the ending changes. The number stays, although logo.bin would be free.
  await imageSettingsSet(context, { images: ['b/logo.png'], storageFileFormat: 'bin' }, signal);
  expect(await files()).toEqual(['logo.png', 'logo_2.bin', 'logo_3.png']);
});

test('one image that cannot be set keeps all as they are', async () => {
  const { projectDir, context } = aProject(['a.png', 'b.gif']);
  // The GIF comes second, so a.png would already be changed if images were saved one by one.
  const args = { images: ['a.png', 'b.gif'], rotation: 90 } as const;
  expect(
    await errorOf(imageSettingsSet(context, { ...args, images: [...args.images] }, signal)),
  ).toContain('is a GIF');
  expect(await readImageSettings(projectDir)).toEqual({});
});
