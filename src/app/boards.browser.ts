/*
 * Goes through the steps for a new project in a browser, against the built application, and picks
 * a board on the way. Then it reads the project file from the disk and checks that name, display
 * and memory are those of the board.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { createProject } from '../testing/create-project.ts';
import { openInEnglish } from '../testing/open-in-english.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

test('a new project has the display and the memory of its board', async () => {
  const folder = aTempFolder();
  const { address } = await startBuiltApplication(aTempFolder());
  const page = await (await startTestBrowser()).newPage({ viewport: { width: 1280, height: 800 } });
  await openInEnglish(page, address);
  // Several buttons may have the same name, and the last in the document is taken. The locator is
  // evaluated anew at each click, so it follows the dialog from step to step.
  const button = (name: string) => page.getByRole('button', { name, exact: true }).last();

  await page.keyboard.press('Control+n');
  await button('Next >').click();
  await page.getByRole('tab', { name: 'KZ54 MCU Evaluation Boards' }).click();
  const row = page.getByRole('row', { name: 'Sample board' });
  // A board whose picture doesn't appear fails here.
  await row.locator('img').waitFor();
  await row.click();
  // The chosen row has the focus.
  await page.keyboard.press('Enter');
  await button('Next >').click();
  await createProject(page, 'panel', folder);

  const text = readFileSync(join(folder, 'panel/panel.kzlvgl'), 'utf8');
  const { board, display, systemSettings }: ProjectDocument = JSON.parse(text);
  expect([board?.deviceName, display, systemSettings?.lvgl.memSizeKb]).toEqual([
    'Sample board',
    { width: 480, height: 272, colorDepth: 16 },
    384,
  ]);
});
