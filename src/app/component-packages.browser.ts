/*
 * Drives the built application in a browser to export a component from one project and import it
 * into another that already uses the same names. Both projects are opened in turn on the same
 * page, and the result is read from the saved project file and the image folder rather than from
 * the screen.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { type TextKey, tFor } from '../editor/i18n/texts.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { aComponentOf } from '../testing/a-component-package.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { openProjectFile } from '../testing/open-project-file.ts';
import { aProject, aWidget } from '../testing/records.ts';
import { sampleImages } from '../testing/sample-images.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
import { writeFiles } from '../testing/write-files.ts';

const t = tFor('en-US');

/**
 * Source and target come from this same function, so the component's name and the image's name
 * both clash on import.
 */
const aCard = (name: string) => {
  const widgets = [aWidget('lv_img', { properties: { src: 'flag.png' } })];
  return aProject({
    projectInfo: { ...aProject().projectInfo, name },
    components: [aComponentOf('Card', { widgets })],
    assets: { images: ['flag.png'], fonts: [], videos: [] },
  });
};

test('a card goes through a file into a project that has another card and image', async () => {
  const [source, target] = [join(aTempFolder(), 'source'), join(aTempFolder(), 'target')];
  writeFiles(join(source, 'assets', 'images'), { 'flag.png': sampleImages['flag.png'] });
  // Same file name, other content: this lets the last check tell whether the imported image is the
  // one from the source.
  writeFiles(join(target, 'assets', 'images'), { 'flag.png': 'another' });
  const { address } = await startBuiltApplication(aTempFolder());
  const page = await (await startTestBrowser()).newPage();
  page.setDefaultTimeout(30_000);
  // Several open dialogs can have a button with the same text; the last one in the page is taken.
  const click = (key: TextKey) =>
    page
      .getByRole('button', { name: t(key), exact: true })
      .last()
      .click();
  const answerDialog = async (path: string) => {
    await page.locator('.file-path input').fill(path);
    await page.keyboard.press('Enter');
  };

  await openProjectFile(page, address, source, aCard('source'));
  const showComponents = () => page.getByRole('tab', { name: t('component.title') }).click();
  await showComponents();
  await click('component.package.export');
  await click('component.package.exportConfirm');
  await click('common.save');
  // The dialogs before it can be closed as well.
  await page.getByRole('button', { name: t('component.package.openExportFolder') }).waitFor();
  await click('common.close');

  writeFiles(target, { 'demo.kzlvgl': JSON.stringify(aCard('target')) });
  await page.keyboard.press('Control+o');
  await answerDialog(join(target, 'demo.kzlvgl'));
  // Until the new name shows, the source project may still be open, and the import would go there.
  await page.locator('.open-project').getByText('target').waitFor();
  await showComponents();
  await click('component.package.import');
  await answerDialog(join(source, 'Card.kzcomp'));
  await click('component.package.importConfirm');
  // Saving before the renamed component appears could write the project without it.
  await page.getByRole('button', { name: 'Card_1' }).waitFor();
  await page.keyboard.press('Control+s');

  const saved = () =>
    JSON.parse(readFileSync(join(target, 'demo.kzlvgl'), 'utf8')) as ProjectDocument;
  // The key press does not wait for the save, so the file is read anew until the second image is
  // listed. A file that can't be parsed yet just leads to another try.
  await vi.waitFor(() => expect(saved().assets.images).toEqual(['flag.png', 'flag_1.png']));
  // The imported component must point to the renamed image, and the component that was there
  // before must keep its own.
  expect(saved().components).toMatchObject([
    { name: 'Card', widgets: [{ properties: { src: 'flag.png' } }] },
    { name: 'Card_1', widgets: [{ properties: { src: 'flag_1.png' } }] },
  ]);
  const imported = readFileSync(join(target, 'assets', 'images', 'flag_1.png'));
  expect(imported).toEqual(Buffer.from(sampleImages['flag.png']));
});
