import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { expect, test, vi } from 'vitest';
import { type TextKey, tFor } from '../editor/i18n/texts.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { koreanFont } from '../model/typographies/preset-fonts.ts';
import type { WidgetNode } from '../model/widgets/widget-node.ts';
import { createFolders } from '../platform/folders/folders.ts';
import { shippedFontPath } from '../resources/fonts/font-files.ts';
import { subsetFontBuffer } from '../resources/fonts/font-subset.ts';
import { anXbf } from '../testing/an-xbf-font.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { openProjectFile } from '../testing/open-project-file.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { sampleImages } from '../testing/sample-images.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

const t = tFor('en-US');

const project = aProject({
  screens: [
    aScreen({
      backgroundImage: 'image7.png',
      widgets: [
        aWidget('lv_img', { id: 'logo', y: 60, properties: { src: 'image1.png' } }),
        aWidget('lv_label', { id: 'title', properties: { text: 'Hello' } }),
      ],
    }),
  ],
});

test('many images and a few typographies become part of a design', async () => {
  const [folder, pictures] = [join(aTempFolder(), 'demo'), aTempFolder()];
  const imageDir = join(folder, 'assets', 'images');
  mkdirSync(join(imageDir, 'icons'), { recursive: true });
  writeFileSync(join(imageDir, 'image60.png'), 'older');
  writeFileSync(join(pictures, 'broken.png'), 'no image');
  for (let number = 1; number <= 60; number++) {
    writeFileSync(join(pictures, `image${number}.png`), sampleImages['flag.png']);
  }
  const page = await open(folder, project);
  const { button, tab, choose } = controlsOf(page);
  const settings = () =>
    JSON.parse(readFileSync(join(imageDir, '.kz54-image-settings.json'), 'utf8')) as object;

  await tab('resource.title').click();
  await button('resource.image.importAction').click();
  await page.locator('.file-path input').fill(pictures);
  await page.keyboard.press('Enter');
  await page.getByRole('option', { name: 'broken.png' }).click();
  await page.keyboard.press('Control+a');
  await button('common.open').click();
  await tab('log.title').click();
  await button('resource.overwrite').click();
  await page
    .getByText(/broken.png:/)
    .first()
    .waitFor();
  await tab('resource.title').click();
  await page.getByText(t('resource.image.importTabLabel', { count: 60 })).waitFor();
  expect(readFileSync(join(imageDir, 'image60.png'))).toEqual(
    Buffer.from(sampleImages['flag.png']),
  );

  await page.getByPlaceholder(t('resource.searchPlaceholder')).fill('image1.png');
  await choose('resource.image.settings.colorFormat', 'L8_ARGB8565');
  await choose('resource.image.settings.compression', t('resource.image.settings.compressionL4'));
  await vi.waitFor(() =>
    expect(settings()).toMatchObject({
      'image1.png': { colorFormat: 'INDEXED_8BIT_ALPHA', compression: 'L4' },
    }),
  );

  await tab('resource.image.storageTabLabel').click();
  await page.getByRole('checkbox', { name: t('resource.image.overview.selectAll') }).check();
  await button('resource.image.overview.applyBatch').click();
  await vi.waitFor(() => expect(Object.keys(settings())).toHaveLength(60));

  await page.getByText(t('resource.image.importTabLabel', { count: 60 })).click();
  const search = page.getByPlaceholder(t('resource.searchPlaceholder'));
  expect(await search.inputValue()).toBe('image1.png');
  await search.fill('');
  await page.getByRole('button', { name: 'icons' }).dblclick();
  await tab('resource.image.storageTabLabel').click();
  await page.getByText(t('resource.image.importTabLabel', { count: 60 })).click();
  await page.locator('.folder-path').getByText(t('resource.tabs.images')).click();
  await button('resource.image.deleteUnusedAction').click();
  await button('resource.confirm').click();
  await page.getByText(t('resource.image.importTabLabel', { count: 2 })).waitFor();
  expect(readdirSync(imageDir).filter((name) => name.endsWith('.png'))).toEqual([
    'image1.png',
    'image7.png',
  ]);

  await page.getByRole('tab', { name: t('resource.tabs.fonts') }).click();
  const id = page.getByRole('textbox', { name: t('properties.typography.idLabel') });
  for (const name of ['Title', 'Title2']) {
    await button('properties.typography.add').click();
    await id.fill(name);
    await id.press('Enter');
  }
  const size = page.getByRole('spinbutton', { name: t('properties.typography.size'), exact: true });
  await size.fill('300');
  await size.press('Enter');
  await button('properties.typography.vector').click();
  await page.locator('[data-widget-overlay=title]').click();
  await page.locator('.font-link').click();
  await page.keyboard.type('Title2');
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await page.keyboard.press('Control+s');
  await vi.waitFor(() => {
    const saved = JSON.parse(readFileSync(join(folder, 'demo.kzlvgl'), 'utf8')) as ProjectDocument;
    expect(saved.assets.images).toEqual(['image1.png', 'image7.png']);
    expect(saved.typographies?.at(-1)).toMatchObject({
      id: 'Title2',
      variants: [{ size: 128, renderMode: 'vector' }],
    });
    expect(saved.screens[0]?.widgets[1]?.styleChanges).toContainEqual(
      expect.objectContaining({ property: 'text_font', value: 'typo:Title2' }),
    );
  });
});

test('the frames of a GIF are images of the project at once, and the keyboard stays', async () => {
  const [folder, elsewhere] = [aTempFolder(), aTempFolder()];
  writeFileSync(join(elsewhere, 'turning.gif'), sampleImages['turning.gif']);
  const page = await openWith(folder, aWidget('lv_animimg', { id: 'wheel' }));
  const { button, tab } = controlsOf(page);
  await tab('resource.title').click();
  await page.locator('[data-widget-overlay=wheel]').click();

  const importGif = button('properties.animimg.importGif');
  await importGif.press('Enter');
  await page.getByLabel('Path').fill(join(elsewhere, 'turning.gif'));
  await page.keyboard.press('Enter');
  await page.getByText(t('resource.image.importTabLabel', { count: 2 })).waitFor();
  await page.getByRole('button', { name: 'turning', exact: true }).waitFor();
  await expect
    .poll(() => importGif.evaluate((element) => element === document.activeElement))
    .toBe(true);
});

test('font files keep their letters apart, and one that was copied into the folder can be chosen', async () => {
  const folder = aTempFolder();
  const fontDir = join(folder, 'assets', 'fonts');
  mkdirSync(fontDir, { recursive: true });
  const files = ['黑体.ttf', '楷体.ttf', 'A.ttf', 'a.ttf'];
  const fonts = [koreanFont.value, 'preset:Montserrat-Medium.ttf'];
  const folders = createFolders(process.env, process.cwd());
  for (const [index, file] of files.entries()) {
    const source = readFileSync(shippedFontPath(folders, fonts[index % 2] ?? '') ?? '');
    writeFileSync(join(fontDir, file), await subsetFontBuffer(source, 'M'));
  }
  const typographies = ['preset:unscii-8.ttf', ...files].map((fontFile, index) => ({
    id: index === 0 ? 'Default' : `Font${index}`,
    variants: [{ language: '', fontFile, size: 20 }],
  }));
  const widgets = files.map((_, index) =>
    aWidget('lv_label', {
      id: `label${index}`,
      y: 30 * index,
      w: 200,
      properties: { text: 'MMMM' },
      styleChanges: [
        { property: 'text_font', part: 'main', state: 'default', value: `typo:Font${index + 1}` },
      ],
    }),
  );
  const page = await open(folder, aProject({ screens: [aScreen({ widgets })], typographies }));
  const widths = () =>
    page
      .locator('.canvas-area .text-line')
      .evaluateAll((lines) => lines.map((line) => line.getBoundingClientRect().width));
  await vi.waitFor(
    async () => {
      const [first, second, ...others] = await widths();
      expect(first).not.toBe(second);
      expect(others).toEqual([first, second]);
    },
    { timeout: 30_000 },
  );

  writeFileSync(join(fontDir, 'old.xbf'), anXbf({ A: { width: 1, rows: [[0xf0]] } }));
  await controlsOf(page).tab('resource.title').click();
  await page.getByRole('tab', { name: t('resource.tabs.fonts') }).click();
  const editor = page.locator('.variant-editor');
  await editor.getByRole('button', { name: t('properties.presetFonts.unscii') }).click();
  await controlsOf(page).button('properties.presetFonts.userGroupLabel').click();
  await page.getByRole('button', { name: 'old.xbf' }).click();
  await page.keyboard.press('Control+s');
  await vi.waitFor(() => {
    const saved = JSON.parse(readFileSync(join(folder, 'demo.kzlvgl'), 'utf8')) as ProjectDocument;
    expect(saved.typographies?.[0]?.variants).toMatchObject([
      { fontFile: 'old.xbf', bitmapSource: 'prebuilt' },
    ]);
  });
});

test('an older animated image that loses its only frame has none', async () => {
  const folder = aTempFolder();
  const properties = { src: 'flag.png' };
  const page = await openWith(folder, aWidget('lv_animimg', { id: 'wheel', properties }));
  await page.locator('[data-widget-overlay=wheel]').click();
  await controlsOf(page).button('properties.animimg.remove').click();
  await page.keyboard.press('Control+s');
  await vi.waitFor(() => {
    const saved = JSON.parse(readFileSync(join(folder, 'demo.kzlvgl'), 'utf8')) as ProjectDocument;
    expect(saved.screens[0]?.widgets[0]?.animImgSrc).toEqual(['']);
  });
});

test('an image that is imported beside the window of images shows there', async () => {
  const [folder, elsewhere] = [aTempFolder(), aTempFolder()];
  writeFileSync(join(elsewhere, 'flag.png'), sampleImages['flag.png']);
  const page = await openWith(folder, aWidget('lv_btn', { id: 'ok' }));
  const { button, tab } = controlsOf(page);
  await page.locator('[data-widget-overlay=ok]').click();
  await page.getByTitle(t('properties.imagePicker.title')).click();
  await page.getByText(t('properties.resourcePicker.empty')).waitFor();
  await tab('resource.title').click();
  // The window lies on it.
  await button('resource.image.importAction').press('Enter');
  await page.getByLabel('Path').fill(join(elsewhere, 'flag.png'));
  await page.keyboard.press('Enter');
  await page.locator('.image-browser').getByRole('button', { name: 'flag.png' }).waitFor();
});

const openWith = (folder: string, widget: WidgetNode) =>
  open(folder, aProject({ screens: [aScreen({ widgets: [widget] })] }));

async function open(folder: string, opened: ProjectDocument): Promise<Page> {
  const { address } = await startBuiltApplication(aTempFolder());
  const page = await (await startTestBrowser()).newPage({ viewport: { width: 1440, height: 900 } });
  await openProjectFile(page, address, folder, opened);
  return page;
}

function controlsOf(page: Page) {
  return {
    button: (key: TextKey) => page.getByRole('button', { name: t(key), exact: true }),
    tab: (key: TextKey) => page.getByRole('tab', { name: t(key), exact: true }),
    async choose(field: TextKey, option: string) {
      await page.getByRole('combobox', { name: t(field) }).click();
      await page.getByRole('option', { name: option }).click();
    },
  };
}
