/*
 * Shows in a real browser, on sources served for this test, that a failing panel is replaced by a
 * message and recovers with the next selection.
 */
import { expect, onTestFinished, test } from 'vitest';
import { startTestBrowser } from '../testing/built-application.ts';
import { serveSources } from '../testing/serve-sources.ts';

test('a panel that trips over a widget says so until another one is selected', async () => {
  const sources = await serveSources();
  onTestFinished(() => sources.close());
  const page = await (await startTestBrowser()).newPage();
  await page.goto(sources.address);
  await page.evaluate(`import('/src/testing/panels-page.tsx').then((page) => page.showPanels())`);
  const select = (name: string) => page.getByRole('button', { name }).click();

  await page.getByRole('textbox').fill('typed');
  await select('odd');
  await page.getByText("Can't be shown").waitFor();
  await select('sound');
  await page.getByText('selected: sound').waitFor();
  // The text was typed before the failure, so finding it here means the failure did not reset the
  // box.
  expect(await page.getByRole('textbox').inputValue()).toBe('typed');
});
