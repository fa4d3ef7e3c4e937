/*
 * Checks the dialogs and floating windows of the built application: what they ask, where the focus
 * goes, which lies on top, and what happens to text typed into them. Each test starts on a fresh
 * page from anEditorPage, without a project; openProject loads one through the file dialog where a
 * test needs it. Most input goes through the keyboard, so a step often relies on the focus that
 * the step before has left. isOver and isFocused read the stacking and the focus from the page
 * itself.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Locator, Page } from 'playwright-core';
import { expect, test, vi } from 'vitest';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { openInEnglish } from '../testing/open-in-english.ts';
import { aProject } from '../testing/records.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

async function anEditorPage(): Promise<Page> {
  const { address } = await startBuiltApplication(aTempFolder());
  const page = await (await startTestBrowser()).newPage();
  await openInEnglish(page, address);
  return page;
}

/** Opens a project without the files that a build needs, which the host asks about. */
async function openProject(page: Page): Promise<void> {
  const folder = aTempFolder();
  mkdirSync(join(folder, 'simulator'));
  const file = join(folder, 'demo.kzlvgl');
  writeFileSync(file, JSON.stringify(aProject()));
  await page.keyboard.press('Control+o');
  await page.getByLabel('Path').fill(file);
  await page.keyboard.press('Enter');
  await page.getByRole('dialog', { name: 'Missing build files' }).waitFor();
  // Declining the question doesn't stop the opening: the version text appears afterwards, and
  // callers can rely on a loaded project.
  await page.keyboard.press('Escape');
  await page.getByText('LVGL v8.3.11').waitFor();
}

test('a build asks what it has to, tells its failure, and gives the page free', async () => {
  const page = await anEditorPage();
  const dialog = (name: string) => page.getByRole('dialog', { name });

  await openProject(page);
  await page.keyboard.press('F5');
  await dialog('Warning').waitFor();
  // Enter accepts the warning and lets the build go on. Escape in the next dialog declines, and
  // that is what makes the build fail.
  await page.keyboard.press('Enter');
  // The host asks while the page is covered.
  await dialog('Missing build files').waitFor();
  await page.keyboard.press('Escape');
  await dialog('Build Failed').waitFor();
  await page.keyboard.press('Enter');
  // Playwright clicks only once the tab can receive the click, so this fails if anything still
  // covers the page.
  await page.getByRole('tab', { name: 'System Settings' }).click();
  expect(await page.getByRole('dialog').count()).toBe(0);
});

test('the preferences are changed and left by keyboard', async () => {
  const page = await anEditorPage();
  const search = page.getByRole('searchbox');
  // press focuses the field before it sends the keys. That makes the search field the place to
  // which the focus has to return at the end.
  await search.press('Alt+s');
  await page.keyboard.press('Enter');
  // ArrowDown moves from the selected tab to the next one, where the interval is found.
  await page.getByRole('tab', { name: 'Warnings', selected: true }).press('ArrowDown');

  const minutes = page.getByLabel('Auto-save interval');
  // 0 lies below the smallest allowed value and brings up the message. 2.6 is accepted and rounded
  // to 3.
  await minutes.fill('0');
  await minutes.press('Enter');
  await page.getByText('Please enter an integer of 1 or more').waitFor();
  await minutes.fill('2.6');
  await minutes.press('Enter');
  expect(await minutes.inputValue()).toBe('3');

  await page.keyboard.press('Escape');
  expect(await page.getByRole('dialog').count()).toBe(0);
  // The focus may come back a little after the dialog has gone, so the check is repeated until it
  // holds.
  await vi.waitFor(() => expect(search.evaluate(isFocused)).resolves.toBe(true));
});

test('windows keep their size and stay when a project opens, and the examples close', async () => {
  const page = await anEditorPage();
  const dialog = (name: string) => page.getByRole('dialog', { name });
  const shortcuts = dialog('Keyboard Shortcuts');

  await page.keyboard.press('Control+/');
  const first = await shortcuts.boundingBox();
  await shortcuts.locator('.window-edge.right').hover();
  await page.mouse.down();
  // Pulls the right edge to 60 px beyond its old place: a window at x 200 with a width of 500 is
  // dragged to 760.
  await page.mouse.move((first?.x ?? 0) + (first?.width ?? 0) + 60, 300);
  await page.mouse.up();
  const resized = await shortcuts.boundingBox();
  // Asks for 40 of the 60 px, as the edge isn't necessarily gripped at its outermost pixel.
  expect(resized?.width).toBeGreaterThan((first?.width ?? 0) + 40);
  await page.keyboard.press('Escape');
  await shortcuts.waitFor({ state: 'detached' });

  await page.getByRole('button', { name: 'Example Projects' }).click();
  await dialog('Example Projects').waitFor();
  await page.keyboard.press('Control+/');
  // Closing the window has removed it from the page, so the width must have been kept outside of
  // it.
  expect((await shortcuts.boundingBox())?.width).toBe(resized?.width);

  // Both windows are open at this point. The project closes the examples and leaves the shortcuts.
  await openProject(page);
  await shortcuts.waitFor();
  expect(await dialog('Example Projects').count()).toBe(0);
});

test('a path that is begun early replaces the folder that comes late', async () => {
  const page = await anEditorPage();
  await page.evaluate(() => {
    // Runs in the page. The original function is taken out first, since the new one calls it, and
    // the replacement has to be in place before the dialog asks for a folder. No answer arrives
    // until the event "late" is sent.
    const { listFolder } = hostWindow;
    const released = new Promise((resolve) => addEventListener('late', resolve, { once: true }));
    hostWindow.listFolder = (path) => released.then(() => listFolder(path));
  });
  await page.keyboard.press('Control+o');
  const path = page.getByLabel('Path');
  // The user is already in the empty field when the folder arrives.
  await path.focus();
  await page.evaluate(() => dispatchEvent(new Event('late')));
  await vi.waitFor(() => expect(path.inputValue()).resolves.not.toBe(''));
  // insertText puts the text where the selection is. If the late folder weren't selected, /tmp
  // would be added to it instead of replacing it.
  await page.keyboard.insertText('/tmp');
  expect(await path.inputValue()).toBe('/tmp');
});

test('a path that leads to no file to open stays in its field, with the reason', async () => {
  const page = await anEditorPage();
  const folder = aTempFolder();
  writeFileSync(join(folder, 'notes.txt'), '');
  await page.keyboard.press('Control+o');
  const path = page.getByLabel('Path');
  const problem = page.getByRole('alert');
  // The first name doesn't exist, the second does but has the wrong type. Both messages end with
  // the full path as typed.
  for (const [name, reason] of [
    ['demo.kzlvg', 'This path does not exist'],
    ['notes.txt', 'This file is not of the type chosen below'],
  ] as const) {
    const typed = join(folder, name);
    await path.fill(typed);
    await page.keyboard.press('Enter');
    await problem.getByText(`${reason}: ${typed}`).waitFor();
    expect(await path.inputValue()).toBe(typed);
  }
  // A folder is no mistake: the message from the last round has to go.
  await path.fill(folder);
  await page.keyboard.press('Enter');
  await problem.waitFor({ state: 'detached' });
});

test('what is typed into a save dialog replaces the proposed name', async () => {
  const page = await anEditorPage();
  await page.keyboard.press('Alt+h');
  await page.getByRole('menuitem', { name: 'Export Runtime Logs' }).click();
  const name = page.getByLabel('File name');
  // The proposed name may arrive after the dialog; typing before that would test an empty field.
  await vi.waitFor(() => expect(name.inputValue()).resolves.toMatch(/\.zip$/));
  await page.keyboard.insertText('mine');
  // The ending .zip is replaced along with the rest of the name.
  expect(await name.inputValue()).toBe('mine');
});

test('a window that lies behind another one comes to the front when it is opened again', async () => {
  const page = await anEditorPage();
  const search = page.getByRole('dialog', { name: 'Keyboard Shortcuts' }).getByRole('textbox');
  await page.keyboard.press('Control+/');
  await search.waitFor();
  await page.keyboard.press('Alt+h');
  await page.getByRole('menuitem', { name: 'About' }).click();
  const about = page.getByRole('dialog', { name: 'About' }).locator('.primary');
  await about.waitFor();
  // The window is still open behind About, so the shortcut has to raise it and put the focus into
  // its text field.
  await page.keyboard.press('Control+/');
  await vi.waitFor(() => expect(search.evaluate(isFocused)).resolves.toBe(true));

  // Pressed once more with the window already in front. A single Escape is then enough to hand the
  // focus to About, so no second copy may have opened.
  await page.keyboard.press('Control+/');
  await page.keyboard.press('Escape');
  await vi.waitFor(() => expect(about.evaluate(isFocused)).resolves.toBe(true));
});

test('windows keep the order in which they were used, and no panel climbs over a dialog', async () => {
  const page = await anEditorPage();
  await openProject(page);
  const popOut = page.getByRole('button', { name: 'Pop out' });
  const widgets = page.getByRole('dialog', { name: 'Widgets' });
  const properties = page.getByRole('dialog', { name: 'Properties' });
  await popOut.first().click();
  await widgets.waitFor();
  // The locator is looked up anew for each click, so last() means the last button there is once
  // Widgets has been popped out.
  await popOut.last().click();
  await properties.waitFor();

  expect(await isOver(properties, widgets)).toBe(true);
  await widgets.locator('.window-title').click();
  // A click on the canvas between the two windows' checks must not change their order.
  await page.locator('.canvas-area').click({ position: { x: 20, y: 200 } });
  expect(await isOver(widgets, properties)).toBe(true);

  await page.keyboard.press('Control+/');
  const shortcuts = page.getByRole('dialog', { name: 'Keyboard Shortcuts' });
  await shortcuts.waitFor();
  // Using a panel raises it among the panels but not above the dialog.
  await widgets.locator('.window-title').click();
  expect(await isOver(shortcuts, widgets)).toBe(true);
});

async function isOver(upper: Locator, lower: Locator): Promise<boolean> {
  // An element without a z-index of its own reads "auto", which becomes NaN and makes the
  // comparison false. Equal levels count as not over, too.
  const level = (window: Locator) =>
    window.evaluate((element) => Number(getComputedStyle(element).zIndex));
  return (await level(upper)) > (await level(lower));
}

/**
 * evaluate sends the source of this function to the page, so it can't use anything else from this
 * module.
 */
const isFocused = (element: Element) => element === document.activeElement;
