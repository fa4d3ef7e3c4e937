/*
 * Checks that an exported archive is a project that can be opened, by going round once: open,
 * export by keyboard, unpack, open the copy. The copy's folder in the project properties is the
 * proof at the end, as both projects have the same file name.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { test } from 'vitest';
import { unpackArchive } from '../projects/unpack-archive.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { openInEnglish } from '../testing/open-in-english.ts';
import { aProject } from '../testing/records.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

test('a project is exported by keyboard, and its archive opens again', async () => {
  const [folder, elsewhere] = [aTempFolder(), aTempFolder()];
  // The folder holds nothing but the project file, so the copy made from it lacks its build files
  // too, and the question about them comes up below.
  writeFileSync(join(folder, 'demo.kzlvgl'), JSON.stringify(aProject()));
  const { address } = await startBuiltApplication(aTempFolder());
  const page = await (await startTestBrowser()).newPage();
  const dialog = (name: string) => page.getByRole('dialog', { name });
  const open = async (path: string) => {
    await page.keyboard.press('Control+o');
    await page.getByLabel('Path').fill(path);
    await page.keyboard.press('Enter');
  };
  await openInEnglish(page, address);
  await open(join(folder, 'demo.kzlvgl'));
  await page.getByText('LVGL v8.3.11').waitFor();

  await page.keyboard.press('Control+Shift+E');
  await dialog('Export Project').getByText('GUI code').waitFor();
  await page.keyboard.press('Enter');
  const name = page.getByLabel('File name');
  await name.waitFor();
  await page.getByLabel('Path').fill(elsewhere);
  // This Enter goes to the folder that was typed. The one in the name field then saves there, and
  // "demo" becomes "demo.zip".
  await page.keyboard.press('Enter');
  await name.fill('demo');
  await name.press('Enter');
  await dialog('Export Successful').getByText(join(elsewhere, 'demo.zip')).waitFor();
  await page.keyboard.press('Escape');

  await unpackArchive(readFileSync(join(elsewhere, 'demo.zip')), elsewhere);
  // Inside the archive the files lie in a folder named after the project's own folder, not after
  // the archive.
  const copy = join(elsewhere, basename(folder));
  await open(join(copy, 'demo.kzlvgl'));
  await dialog('Missing build files').waitFor();
  await page.keyboard.press('Enter');
  await page.getByText('restored from template').waitFor();
  await page.keyboard.press('Alt+p');
  await page.getByRole('menuitem', { name: 'Project Properties' }).click();
  await dialog('Project Properties').getByText(copy).waitFor();
});
