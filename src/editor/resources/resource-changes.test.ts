/*
 * Tests importing, deleting, overwriting and changing the settings of resources against a scripted
 * host. The design store is the real one and shared by the tests, so a fresh project is set up
 * before each. A test scripts the host, and the user's answer where one is asked for, before it
 * starts the action. It then checks what reached the host, what the store holds and what was
 * logged.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { canceled } from '../../bridge/host-result.ts';
import type { ImageSettingsMap } from '../../model/resources/image-settings.ts';
import { defaultImageSettings } from '../../model/resources/image-settings.ts';
import { aScriptedHost } from '../../testing/a-scripted-host.ts';
import { whenAsked } from '../../testing/a-user.ts';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { askToOverwrite, OverwriteDialog } from '../controls/overwrite-dialog.tsx';
import { design, designStore } from '../state/design-store.ts';
import { changeImageSettings, renameMacro } from '../state/image-settings-changes.ts';
import { deleteResources, describeUse, findUsedResources } from './delete-resources.ts';
import { type ConflictAnswer, ConflictDialog } from './dialogs/conflict-dialog.tsx';
import { importResources } from './import-resources.ts';

const place = { projectDir: '/demo', folder: 'icons' };
const images = () => designStore.getState().kzProject?.assets.images;
/**
 * Drops the first bracketed part of each line, so that the level, such as [ERROR], comes first.
 */
const log = () => designStore.getState().logs.map((line) => line.replace(/^\[.*?\] /, ''));

// The log is cleared last, so that nothing logged while the project is created gets into a test.
beforeEach(() => {
  const assets = { fonts: [], videos: [], images: ['old.png', 'icons/old.png', 'icons/b.png'] };
  design.createProject(aProject({ assets }), '/demo/demo.kzlvgl');
  design.clearLog();
});

// The names of b and d are taken. With "overwriteAll" the answer given at b also covers c, hence
// "c!" although c is free. With "skipAll" the run ends after b, so c isn't copied either.
test.each<[ConflictAnswer, readonly string[]]>([
  ['overwrite', ['a', 'b!', 'c', 'd!']],
  ['overwriteAll', ['a', 'b!', 'c!', 'd!']],
  ['skip', ['a', 'c']],
  ['skipAll', ['a']],
  ['cancel', ['a']],
])('files whose names are taken: %s', async (answer, expected) => {
  const copied: string[] = [];
  aScriptedHost({
    async imageImport({ sourcePath, overwrite = false }) {
      if (!overwrite && /[bd]$/.test(sourcePath)) return { success: false, conflict: true };
      // The mark "!" tells a copy made with leave to overwrite from a plain one.
      copied.push(sourcePath.slice(-1) + (overwrite ? '!' : ''));
      return { success: true, relativePath: `icons/${sourcePath.slice(-1)}` };
    },
  });
  whenAsked(ConflictDialog, answer);
  await importResources('image', place, ['/x/a', '/x/b', '/x/c', '/x/d']);
  expect(copied).toEqual(expected);
});

test('a file that is refused is told, and the others are imported', async () => {
  aScriptedHost({
    imageImport: async ({ sourcePath }) =>
      sourcePath === '/x/a.txt'
        ? { success: false, error: 'unsupported' }
        : { success: true, relativePath: 'icons/new.png' },
  });
  const failures = await importResources('image', place, ['/x/a.txt', '/x/new.png']);
  expect(failures).toEqual(['a.txt: unsupported']);
  expect(images()).toContain('icons/new.png');
  expect(log()).toEqual([
    expect.stringMatching(/^\[ERROR\].*a\.txt: unsupported$/),
    expect.stringMatching(/^\[INFO\].*icons\/new\.png$/),
  ]);
});

// The host opens the other project before it answers, so the folder of the open project no longer
// matches that of the request.
test('what is imported for one project is no part of another that was opened meanwhile', async () => {
  aScriptedHost({
    async imageImport() {
      design.createProject(aProject(), '/other/other.kzlvgl');
      return { success: true, relativePath: 'icons/new.png' };
    },
  });
  await importResources('image', place, ['/x/new.png']);
  expect(images()).toEqual([]);
});

// Deleting the folder works and takes both images below icons with it. Then the single file fails,
// so old.png stays in the project and its error is the answer.
test('a delete that ends early forgets what is gone, with all that lay in a folder', async () => {
  aScriptedHost({
    imageDeleteFolder: async () => ({ success: true }),
    imageDelete: async () => ({ success: false, error: 'in use' }),
  });
  const request = { projectDir: '/demo', folders: ['icons'], files: ['old.png'] };
  expect(await deleteResources('image', request)).toBe('in use');
  expect(images()).toEqual(['old.png']);
});

// The images below icons leave the project even though the folder stays for two other files. The
// file outside is not deleted and stays listed. Both are named in the same answer.
test('a folder that stays for other files, and what lies outside the project, are told', async () => {
  const outsidePath = '/home/eva/Pictures/old.png';
  aScriptedHost({
    imageDeleteFolder: async () => ({ success: true, others: ['master.psd', 'README.md'] }),
    imageDelete: async () => ({ success: false, error: 'outside', outsidePath }),
  });
  const request = { projectDir: '/demo', folders: ['icons'], files: ['old.png'] };
  const told = await deleteResources('image', request);
  expect(told).toContain('master.psd, README.md');
  expect(told).toContain(outsidePath);
  expect(images()).toEqual(['old.png']);
});

// icons/b.png is shown by a widget here, icons/c.png only by another version. icons/free.png and
// old.png are used by neither, so they are missing from the answer.
test('before a delete, the user learns what this project or one beside it still shows', async () => {
  const widgets = [aWidget('lv_img', { properties: { src: 'icons/b.png' } })];
  design.createProject(aProject({ screens: [aScreen({ widgets })] }), '/demo/demo.kzlvgl');
  const files = ['icons/b.png', 'icons/c.png', 'icons/free.png'].map((relativePath) => ({
    relativePath,
    name: '',
    absolutePath: '',
    sizeBytes: 1,
    mtimeMs: 0,
  }));
  aScriptedHost({
    imageList: async () => ({ success: true, folders: [], files }),
    // Answers which of the paths are unused, so leaving out icons/c.png means that another version
    // uses it.
    findUnusedByOtherVersions: async (_, paths) => ({
      success: true,
      relativePaths: paths.filter((path) => path !== 'icons/c.png'),
    }),
  });
  const resources = { projectDir: '/demo', folders: ['icons'], files: ['old.png'] };
  expect(await findUsedResources('image', resources)).toEqual({
    success: true,
    relativePaths: ['icons/b.png', 'icons/c.png'],
  });
  expect(describeUse('image', 'icons/b.png')).toContain('lv_img');
  // No widget of this project shows it, so there is only the path to tell.
  expect(describeUse('image', 'icons/c.png')).toBe('icons/c.png');
});

// The first try is made without leave to overwrite, which finds the conflict. Only an agreeing
// user leads to a second call, with true; otherwise the answer is canceled.
test.each([true, false])('files of others are overwritten if the user agrees: %s', async (goOn) => {
  const write = vi.fn(async (overwrite: boolean) =>
    overwrite
      ? ({ success: true, filePath: '/fw/img_sun.c' } as const)
      : ({ success: false, conflict: true, names: ['img_sun.c'] } as const),
  );
  whenAsked(OverwriteDialog, goOn);
  expect(await askToOverwrite(write)).toMatchObject(goOn ? { success: true } : canceled);
  expect(write.mock.calls).toEqual(goOn ? [[false], [true]] : [[false]]);
});

test('settings are shown at once, written together, and taken back when they are refused', async () => {
  // Differs from the empty map in the store, so the last check can tell settings read from the
  // host from a mere return to the earlier state.
  const onDisk: ImageSettingsMap = { 'a.png': { ...defaultImageSettings, rotation: 90 } };
  const written: unknown[] = [];
  aScriptedHost({
    imageGetSettings: async () => ({ success: true, settings: onDisk }),
    async imageSetSettings(request) {
      written.push(request);
      return { success: false, error: 'disk full' };
    },
  });
  design.setImageSettingsMap({});
  const changes = ['a.png', 'turning.gif', 'b.png'].map((relativePath) => ({
    relativePath,
    settings: { compression: 'RLE' as const },
  }));
  // Not awaited yet, so that the next check sees the store before the host has answered.
  const saved = changeImageSettings(changes);
  expect(designStore.getState().imageSettingsMap).toEqual({
    'a.png': { ...defaultImageSettings, compression: 'RLE' },
    'b.png': { ...defaultImageSettings, compression: 'RLE' },
  });
  await saved;
  // One request for both images. The GIF, at index 1, is left out of it, as it is of the store.
  expect(written).toEqual([{ projectDir: '/demo', changes: [changes[0], changes[2]] }]);
  // After the refusal the store follows the host: a.png has its rotation of 90 again and b.png is
  // gone.
  expect(designStore.getState().imageSettingsMap).toEqual(onDisk);
  expect(log()).toEqual([expect.stringMatching(/^\[ERROR\].*a\.png, b\.png.*disk full$/)]);
});

// Renaming FLASH must reach three places: the storage of the image, its ROT_90 variant, and the
// macro for the size 20×10 whose name begins with FLASH.
test('an image at the address of a renamed macro stays there, and so do its other sizes', () => {
  const widgets = [aWidget('lv_img', { w: 20, h: 10, properties: { src: 'a.png' } })];
  const macros = [{ name: 'FLASH', value: '0x1000', kind: 'user' as const }];
  design.createProject(aProject({ macros, screens: [aScreen({ widgets })] }), '/demo/demo.kzlvgl');
  const storage = (macro: string) => ({
    source: 'virtual' as const,
    macro,
    variants: { ROT_90: { macro } },
  });
  const written: unknown[] = [];
  aScriptedHost({
    async imageSetSettings(request) {
      written.push(request);
      return { success: true, settings: designStore.getState().imageSettingsMap };
    },
  });
  design.setImageSettingsMap({ 'a.png': { ...defaultImageSettings, storage: storage('FLASH') } });
  // Lines such as "FLASH=0x1000" in table order, so indexOf gives the index that updateMacro and
  // renameMacro take.
  const table = () =>
    designStore.getState().kzProject?.macros?.map(({ name, value }) => `${name}=${value}`) ?? [];
  // A value of its own shows later that the macro was renamed and not made anew with an empty
  // value.
  design.updateMacro(table().indexOf('FLASH_FIT_20X10_DATA='), { value: '0x2000' });

  renameMacro(table().indexOf('FLASH=0x1000'), 'QSPI');
  expect(table()).toEqual(['IMG_A_DATA=', 'QSPI_FIT_20X10_DATA=0x2000', 'QSPI=0x1000']);
  const changes = [{ relativePath: 'a.png', settings: { storage: storage('QSPI') } }];
  // A single request carries the new name for the image and its variant together.
  expect(written).toEqual([{ projectDir: '/demo', changes }]);
});
