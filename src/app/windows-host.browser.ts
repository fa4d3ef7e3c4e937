/*
 * Creates the same project twice, once with the application on this system and once on Windows,
 * and compares the resulting files by name and content. Each run imports an image and a font,
 * places widgets, saves, closes the application, starts it again with the same user data and
 * generates code. Names with spaces and Chinese characters run through the whole path. Ids and
 * times differ between any two projects, so they are neutralised before the comparison.
 */
import { spawnSync } from 'node:child_process';
import { once } from 'node:events';
import { copyFileSync, mkdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { packagedFile } from '../resources/fonts/font-files.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { namesBelow } from '../testing/names-below.ts';
import { onWindows, windowsPath } from '../testing/on-windows.ts';
import { sampleImages } from '../testing/sample-images.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
import './page-connection.ts';

/**
 * Asks once, while the module loads, whether the Windows side can run here. If the answer contains
 * "Skipped", the test is left out and the output is printed, so that the reason can be seen.
 */
const { stdout } = spawnSync(process.execPath, [onWindows, '--version'], { encoding: 'utf8' });
const isMissing = stdout.includes('Skipped');
if (isMissing) console.warn(stdout);

test.skipIf(isMissing)(
  'a project gets the same files on Windows as on Linux',
  { timeout: 300_000 },
  async () => {
    const expected = await filesOfNewProject();
    const files = await filesOfNewProject('windows');
    // Compares the names with their order first, so a file that is extra or absent on one side
    // fails here. The loop after it goes through the expected names and would not notice an extra
    // one.
    expect([...files.keys()]).toEqual([...expected.keys()]);
    // Comparing to a boolean, with the name as message, makes a failure name the file instead of
    // printing two whole contents.
    for (const [name, content] of expected) expect(files.get(name) === content, name).toBe(true);
  },
);

const fontFile = '@expo-google-fonts/montserrat/500Medium/Montserrat_500Medium.ttf';

/** Draws with a picture from elsewhere, saves, comes back and generates. Answers all, by path. */
async function filesOfNewProject(system?: 'windows'): Promise<ReadonlyMap<string, string>> {
  // Paths handed to the application are translated for Windows; the file calls of this test keep
  // using the untranslated ones.
  const pathOf = system ? windowsPath : (path: string) => path;
  const folder = aTempFolder();
  const userData = join(folder, '张 伟', 'data');
  const projectDir = join(folder, 'my designs', 'demo');
  const image = join(folder, '图片 1', '徽标 a.png');
  const font = join(folder, '图片 1', '字体.ttf');
  // The folder demo is not made here, since creating it is up to the wizard.
  for (const name of ['my designs', '图片 1']) mkdirSync(join(folder, name));
  writeFileSync(image, sampleImages['flag.png']);
  copyFileSync(packagedFile(fontFile), font);

  const first = await openEditor(userData, system);
  await first.page.getByRole('radio', { name: 'English' }).click();
  await first.page.getByRole('checkbox').check();
  await first.page.locator('.primary').last().click();
  await first.createProject(pathOf(folder));
  const sources = [pathOf(projectDir), pathOf(image), pathOf(font)] as const;
  // The function runs inside the page and can't see variables of this test, so the paths go in as
  // an argument. Promise.all keeps the order of the answers: image first, then font.
  const imports = await first.page.evaluate(
    ([projectDir, image, font]) =>
      Promise.all([
        api.imageImport({ projectDir, sourcePath: image, targetFolder: '' }),
        api.fontImport({ projectDir, sourcePath: font }),
      ]),
    sources,
  );
  expect(imports).toEqual([
    { success: true, relativePath: '徽标 a.png' },
    { success: true, relativePath: '字体.ttf' },
  ]);
  await first.page.getByTitle('| lv_label ').click();
  await first.page.getByRole('textbox', { name: 'Text', exact: true }).fill('温度 20 °C');
  await first.page.getByTitle('| lv_img ').click();
  await first.page.getByText('(none)').click();
  await first.page.getByTitle('徽标 a.png').click();
  await first.button('OK').click();
  await first.page.keyboard.press('Control+s');
  // Closing has to wait for this message, or the window could still have unsaved changes.
  await first.page.getByText('Project demo saved').waitFor();
  await first.page.evaluate(() => api.closeWindow());
  await once(first.host, 'exit');

  // A new process with the same user data: the project must be offered by name, and what is
  // generated comes from the files on disk.
  const second = await openEditor(userData, system);
  await second.page.getByRole('button', { name: 'demo' }).click();
  await second.page.getByRole('tree').waitFor();
  await second.page.getByRole('menuitem', { name: 'Build' }).click();
  await second.page.getByRole('menuitem', { name: 'Code Generation' }).click();
  await second.page.getByText('Code generation complete').waitFor({ timeout: 60_000 });
  return readProject(projectDir);
}

async function openEditor(userData: string, system?: 'windows') {
  const { address, host } = await startBuiltApplication(userData, { system });
  const page: Page = await (
    await startTestBrowser()
  ).newPage({ viewport: { width: 1280, height: 800 } });
  page.setDefaultTimeout(30_000);
  await page.goto(address);
  const button = (name: string) => page.getByRole('button', { name, exact: true }).last();
  return {
    page,
    host,
    button,
    async createProject(folder: string) {
      await page.keyboard.press('Control+n');
      // Three clicks lead through the steps before the one that asks for a name.
      for (let step = 1; step < 4; step++) await button('Next >').click();
      await page.getByPlaceholder('Enter project name').fill('demo');
      await button('Browse...').click();
      await page.getByLabel('Path', { exact: true }).last().fill(folder);
      await page.keyboard.press('Enter');
      await page.getByRole('option', { name: 'my designs' }).click();
      await page.locator('.primary').last().click();
      await button('Create').click();
      await page.getByRole('tree').waitFor();
    },
  };
}

/** Without what two projects can't have in common: the times, and ids but for their order. */
function readProject(projectDir: string): ReadonlyMap<string, string> {
  // Folders are left out, and so are backups.
  const names = namesBelow(projectDir).filter(
    (name) => statSync(join(projectDir, name)).isFile() && !name.startsWith('.kz54/backup/'),
  );
  return new Map(
    names.map((name) => {
      // The list starts empty for each file, so numbering begins at 0 each time. Ids A, B, A
      // become "id 0", "id 1", "id 0": which places share an id is still compared, though not
      // across files.
      const ids: string[] = [];
      // Latin-1 turns each byte into one character, so images and fonts can be compared as strings
      // without loss. Lines with a time are cut from the key to the end of the line.
      const content = readFileSync(join(projectDir, name), 'latin1')
        .replace(/[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}/g, (id) => {
          if (!ids.includes(id)) ids.push(id);
          return `id ${ids.indexOf(id)}`;
        })
        .replace(/"(created|modified|imported)At": .*/g, '');
      return [name, content];
    }),
  );
}
