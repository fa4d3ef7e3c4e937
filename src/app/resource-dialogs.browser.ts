import type { Page } from 'playwright-core';
import { expect, onTestFinished, test } from 'vitest';
import { startTestBrowser } from '../testing/built-application.ts';
import { serveSources } from '../testing/serve-sources.ts';

test('the dialogs for a single file ask the host for what was chosen in them', async () => {
  const sources = await serveSources();
  onTestFinished(() => sources.close());
  const page = await (await startTestBrowser()).newPage();
  await page.goto(sources.address);
  // Together: when an answer fails, nobody would wait for the dialogs any more.
  const [asked] = await Promise.all([
    page.evaluate(
      `import('/src/testing/resource-dialogs-page.tsx').then((page) => page.showDialogs())`,
    ),
    answerDialogs(page),
  ]);

  const projectDir = '/demo';
  expect(asked).toEqual([
    [
      'imageImport',
      { projectDir, sourcePath: '/pictures/a.png', targetFolder: 'icons', overwrite: false },
    ],
    ['imageCreateFolder', { projectDir, relativeFolder: 'icons', name: 'round' }],
    [
      'imageConvert',
      {
        projectDir,
        relativePath: 'a.png',
        exportDir: '/out',
        exportFormat: 'C',
        binaryFormat: 'ARGB8565',
        imageColorFormat: 'TRUE_COLOR_ALPHA',
        mergeWith: ['c.png'],
        overwrite: false,
      },
    ],
    ['fontGenerate', { projectDir, relativePath: 'a.ttf', size: 128 }],
  ]);
});

async function answerDialogs(page: Page): Promise<void> {
  const click = (name: string) => page.getByRole('button', { name, exact: true }).click();

  await page.getByRole('textbox').fill(' /pictures/a.png ');
  await click('Confirm Import');
  await page.getByPlaceholder('Folder name').fill('round');
  await click('Confirm');
  await page.getByRole('checkbox', { name: 'Merge Images' }).check();
  await page.getByRole('checkbox', { name: 'c.png' }).check();
  await page.getByRole('radio', { name: 'ARGB8565' }).check();
  await click('Browse');
  await click('Confirm');
  await page.getByRole('combobox').click();
  await page.getByRole('option', { name: 'a.ttf' }).click();
  await page.getByRole('spinbutton').fill('200');
  await page.getByText('Enter an integer from 1 to 128').waitFor();
  await click('Confirm');
}
