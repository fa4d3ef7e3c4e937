import type { Page } from 'playwright-core';
import { expect, test, vi } from 'vitest';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { openProjectFile } from '../testing/open-project-file.ts';
import { aProject } from '../testing/records.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

test('what is repeated on a settings screen becomes a component and is changed once', async () => {
  const page = await anOpenProject();
  const button = (name: string) => page.getByRole('button', { name }).first();
  const inTree = (name: string) => page.getByRole('treeitem', { name });
  const field = (name: string) => page.getByRole('textbox', { name, exact: true });
  const moveDownTo = async (y: number) => {
    await page.getByRole('spinbutton', { name: 'Position Y' }).fill(String(y));
    await page.keyboard.press('Enter');
  };
  const canvasShows = (...texts: string[]) =>
    vi.waitFor(
      async () =>
        expect(await page.locator('.canvas-area .text-line').allTextContents()).toEqual(texts),
      { timeout: 10_000 },
    );

  await button('Label').click();
  await field('Text').fill('Volume');
  await moveDownTo(20);
  await button('Slider').click();
  await moveDownTo(60);
  await button('Switch').click();
  await moveDownTo(100);
  await inTree('Switch').click();
  await page.keyboard.press('Control+a');
  await page.getByRole('tab', { name: 'Custom Components' }).click();
  await button('Convert selected widgets into a component').click();

  await page.keyboard.press('Control+c');
  await page.keyboard.press('Control+v');
  await moveDownTo(180);
  await canvasShows('Volume', 'Volume');

  await button('Edit component').click();
  await inTree('Label').click();
  await field('Text').fill('Brightness');
  await page.keyboard.press('Control+Enter');
  await button('Undo').click();
  await canvasShows('Volume');
  await button('Redo').click();
  await button('Back to screen').click();
  await canvasShows('Brightness', 'Brightness');

  await inTree('_copy').click();
  await page.keyboard.press('Delete');
  await canvasShows('Brightness');
  await button('Undo').click();
  await canvasShows('Brightness', 'Brightness');
});

test('a picker leaves the widget in sight and gives the keys back to its field', async () => {
  const page = await anOpenProject();
  await page.getByRole('button', { name: 'Container' }).click();
  const widget = page.locator('.selection-mark');
  for (const field of [page.getByTitle('Background Color'), page.getByTitle('Select Image')]) {
    await field.press('Enter');
    const [picker, changed] = await Promise.all([
      page.getByRole('dialog').boundingBox(),
      widget.boundingBox(),
    ]);
    expect(picker && changed && isApart(picker, changed)).toBe(true);
    await page.keyboard.press('Escape');
    expect(await field.evaluate((element) => element === document.activeElement)).toBe(true);
  }
});

interface Area {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

const isApart = (a: Area, b: Area): boolean =>
  a.x + a.width <= b.x || b.x + b.width <= a.x || a.y + a.height <= b.y || b.y + b.height <= a.y;

async function anOpenProject(): Promise<Page> {
  const { address } = await startBuiltApplication(aTempFolder());
  const page = await (await startTestBrowser()).newPage({ viewport: { width: 1280, height: 800 } });
  page.setDefaultTimeout(10_000);
  await openProjectFile(page, address, aTempFolder(), aProject());
  return page;
}
