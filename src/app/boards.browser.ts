import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

test('a new project has the display and the memory of its board', async () => {
  const folder = aTempFolder();
  const { address } = await startBuiltApplication(aTempFolder());
  const page = await (await startTestBrowser()).newPage({ viewport: { width: 1280, height: 800 } });
  await page.goto(address);
  const button = (name: string) => page.getByRole('button', { name, exact: true }).last();
  await page.getByRole('radio', { name: 'English' }).click();
  await page.keyboard.press('Escape');

  await page.keyboard.press('Control+n');
  await button('Next >').click();
  await page.getByRole('tab', { name: 'KZ54 MCU Evaluation Boards' }).click();
  const row = page.getByRole('row', { name: 'Sample board' });
  await row.locator('img').waitFor();
  await row.click();
  // The chosen row has the focus.
  await page.keyboard.press('Enter');
  await button('Next >').click();
  await page.getByPlaceholder('Enter project name').fill('panel');
  await button('Browse...').click();
  await page.getByLabel('Path', { exact: true }).last().fill(folder);
  await page.keyboard.press('Enter');
  await button('Select This Folder').click();
  await button('Create').click();
  await page.getByRole('tree').waitFor();

  const text = readFileSync(join(folder, 'panel/panel.kzlvgl'), 'utf8');
  const { board, display, systemSettings }: ProjectDocument = JSON.parse(text);
  expect([board?.deviceName, display, systemSettings?.lvgl.memSizeKb]).toEqual([
    'Sample board',
    { width: 480, height: 272, colorDepth: 16 },
    384,
  ]);
});
