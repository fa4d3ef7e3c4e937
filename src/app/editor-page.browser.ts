/*
 * Checks the editor page as a whole in the built application: recovery after a crash, Chinese text
 * without system fonts, the first picture before the scripts, and the amount of script needed at
 * the start. Each test prepares the surroundings first, such as files, fonts or blocked requests,
 * because the application or page reads them while starting. Results are taken from outside the
 * application's code: the saved file, measured text, positions, and the browser's own record of
 * what it loaded.
 */
import { readFileSync, utimesSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { openInEnglish } from '../testing/open-in-english.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

/**
 * The texts differ in x alone, so the position tells later which of the two files was opened.
 */
const projectText = (x: number) =>
  JSON.stringify(aProject({ screens: [aScreen({ widgets: [aWidget('lv_btn', { x })] })] }));

test('what a crash left behind is found in the file dialog, recovered, edited and saved', async () => {
  const filePath = join(aTempFolder(), 'demo.kzlvgl');
  writeFileSync(filePath, projectText(10));
  // Dates the project to 1970, which makes the autosave the newer of the two beyond doubt.
  utimesSync(filePath, 0, 0);
  writeFileSync(`${filePath}.autosave`, projectText(70));

  const { address } = await startBuiltApplication(aTempFolder());
  const page = await (await startTestBrowser()).newPage();
  await openInEnglish(page, address);

  await page.keyboard.press('Control+o');
  await page.getByLabel('Path').fill(filePath);
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'Restore' }).click();

  await page.getByText('LVGL v8.3.11').waitFor();
  await page.keyboard.press('Control+a');
  await page.keyboard.press('ArrowRight');
  await page.keyboard.press('Control+s');
  // A file caught halfway through writing makes JSON.parse throw, and waitFor simply tries again.
  await vi.waitFor(() => {
    const { screens }: ProjectDocument = JSON.parse(readFileSync(filePath, 'utf8'));
    // 70 from the autosave plus 10 for one arrow key. The project file itself would have led to
    // 20.
    expect(screens[0]?.widgets[0]?.x).toBe(80);
  });
});

test('the Chinese interface shows on a system with Latin fonts alone', async () => {
  const latinFonts = join(process.cwd(), 'node_modules/@expo-google-fonts/montserrat/500Medium');
  const fontConfig = join(aTempFolder(), 'fonts.conf');
  writeFileSync(fontConfig, `<fontconfig><dir>${latinFonts}</dir></fontconfig>`);
  // fontconfig reads this variable when the browser starts, so the test needs a browser started
  // with it.
  const browser = await startTestBrowser({ FONTCONFIG_FILE: fontConfig });
  const page = await browser.newPage();
  await page.goto((await startBuiltApplication(aTempFolder())).address);

  const textWidth = () =>
    page.getByText('新建工程', { exact: true }).evaluate((element) => {
      // A range measures the text itself; the element could be wider than its letters.
      const range = document.createRange();
      range.selectNodeContents(element);
      return range.getBoundingClientRect().width;
    });
  // Four characters of 15 px each. Boxes are narrower.
  await expect.poll(textWidth).toBeCloseTo(60);

  // The first picture brings its own letters. Those of the editor differ from each other, too.
  const pictureOf = (text: string) =>
    page.evaluate((shown) => {
      const canvas = document.createElement('canvas');
      const context = canvas.getContext('2d');
      if (!context) throw new Error('no canvas');
      context.font = `20px ${getComputedStyle(document.body).fontFamily}`;
      context.fillText(shown, 0, 20);
      return canvas.toDataURL();
    }, text);
  // Missing letters would both be drawn as the same box and give equal pictures. Polling leaves
  // time for the font to load.
  await expect.poll(async () => (await pictureOf('控')) !== (await pictureOf('件'))).toBe(true);
});

test('the page comes with its first picture, in the language and theme of the user', async () => {
  const userData = aTempFolder();
  const kept = {
    language: 'en-US',
    'kz54-theme': 'dark',
    'kz54-suppressed-warnings': '["languageSelect"]',
  };
  // Has to be written before the start, so that the first answer can already contain language and
  // theme.
  writeFileSync(join(userData, 'page-storage.json'), JSON.stringify(kept));
  const { address } = await startBuiltApplication(userData);
  const page = await (await startTestBrowser()).newPage();
  const errors: Error[] = [];
  page.on('pageerror', (error) => errors.push(error));

  // With the scripts blocked, everything checked up to the reload comes from the HTML and its
  // styles.
  await page.route('**/*.js', (route) => route.abort());
  await page.goto(address);
  expect(await page.locator('main').innerText()).toContain('Create Project');
  expect(await page.locator('html').getAttribute('data-theme')).toBe('dark');
  const places = () =>
    page
      .locator('.menu-bar button, h1')
      .evaluateAll((parts) => parts.map((part) => JSON.stringify(part.getBoundingClientRect())));
  // The rectangles are kept as JSON text and can be compared exactly after the reload.
  const firstPlaces = await places();

  // The scripts take it as it is. Where they would draw anything else, React complains.
  await page.unroute('**/*.js');
  await page.reload();
  // The dialog opens only if the scripts have taken over, so the comparison below concerns the
  // living page.
  await page.getByRole('button', { name: 'Create Project' }).click();
  await page.getByRole('dialog').waitFor();
  expect(await places()).toEqual(firstPlaces);
  expect(errors).toEqual([]);
});

test('the page needs few scripts to live: the rest comes after them', async () => {
  const { address } = await startBuiltApplication(aTempFolder());
  const page = await (await startTestBrowser()).newPage();
  // The rest waits for a moment in which nothing happens.
  await page.addInitScript(() => void (window.requestIdleCallback = () => 0));
  await page.goto(address);
  await page.locator('#root:not([inert])').waitFor();
  // The replaced requestIdleCallback never runs what it is given, so scripts that wait for it
  // aren't counted. decodedBodySize is the size after decompression.
  const size = await page.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .filter(({ name }) => name.endsWith('.js'))
      .reduce((sum, entry) => sum + (entry as PerformanceResourceTiming).decodedBodySize, 0),
  );
  // The lower limit catches a measurement that missed the scripts: an empty list would add up to 0
  // and pass the upper one.
  expect(size).toBeGreaterThan(400_000);
  expect(size).toBeLessThan(850_000);
});
