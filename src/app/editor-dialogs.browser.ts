import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { expect, test, vi } from 'vitest';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { aProject } from '../testing/records.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

async function anEditorPage(): Promise<Page> {
  const { address } = await startBuiltApplication(aTempFolder());
  const page = await (await startTestBrowser()).newPage();
  await page.goto(address);
  await page.getByRole('radio', { name: 'English' }).click();
  await page.keyboard.press('Escape');
  return page;
}

test('a build asks what it has to, tells its failure, and gives the page free', async () => {
  const folder = aTempFolder();
  mkdirSync(join(folder, 'simulator'));
  writeFileSync(join(folder, 'demo.kzlvgl'), JSON.stringify(aProject()));
  const page = await anEditorPage();
  const dialog = (name: string) => page.getByRole('dialog', { name });

  await page.keyboard.press('Control+o');
  await page.getByLabel('Path').fill(join(folder, 'demo.kzlvgl'));
  await page.keyboard.press('Enter');
  await dialog('Missing build files').waitFor();
  await page.keyboard.press('Escape');
  await page.getByText('LVGL v8.3.11').waitFor();

  await page.keyboard.press('F5');
  await dialog('Warning').waitFor();
  await page.keyboard.press('Enter');
  // The host asks while the page is covered.
  await dialog('Missing build files').waitFor();
  await page.keyboard.press('Escape');
  await dialog('Build Failed').waitFor();
  await page.keyboard.press('Enter');
  await page.getByRole('tab', { name: 'System Settings' }).click();
  expect(await page.getByRole('dialog').count()).toBe(0);
});

test('the preferences are changed and left by keyboard', async () => {
  const page = await anEditorPage();
  const search = page.getByRole('searchbox');
  await search.press('Alt+s');
  await page.keyboard.press('Enter');
  await page.getByRole('tab', { name: 'Warnings', selected: true }).press('ArrowDown');

  const minutes = page.getByLabel('Auto-save interval');
  await minutes.fill('0');
  await minutes.press('Enter');
  await page.getByText('Please enter an integer of 1 or more').waitFor();
  await minutes.fill('2.6');
  await minutes.press('Enter');
  expect(await minutes.inputValue()).toBe('3');

  await page.keyboard.press('Escape');
  expect(await page.getByRole('dialog').count()).toBe(0);
  await vi.waitFor(() => expect(search.evaluate(isFocused)).resolves.toBe(true));
});

const isFocused = (element: Element) => element === document.activeElement;
