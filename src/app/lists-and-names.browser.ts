/*
 * Drives the built application in a real browser to see where the keyboard focus goes after
 * moving, removing or leaving things, and how names are accepted or refused. aPageWith starts an
 * application and a browser and opens a project with the given fields. The tests then press keys
 * as a user does, and wait for focus and texts, since the page changes some time after the key.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { openProjectFile } from '../testing/open-project-file.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

test('the keyboard stays with an event that it moves, and goes on beside what it removes', async () => {
  // The ids of the actions are built from that of the event, such as 'firsta', so they differ
  // across both events.
  const event = (id: string, code: string) => ({
    id,
    code,
    actions: ['a', 'b', 'c'].map((name) => ({
      id: id + name,
      type: 'call-function' as const,
      functionName: name,
    })),
  });
  const events = [event('first', 'LV_EVENT_CLICKED'), event('second', 'LV_EVENT_PRESSED')];
  const languages = ['en', 'de', 'fr'].map((code) => ({ code, displayName: code }));
  const entries = [{ key: 'hello', values: { en: 'Hello', de: 'Hallo', fr: 'Salut' } }];
  const page = await aPageWith({
    screens: [aScreen({ widgets: [aWidget('lv_btn', { id: 'start', events })] })],
    i18n: { languages, fallbackLanguage: 'en', entries },
  });
  // Enter on a focused button, instead of a click, puts the keyboard where the test needs it
  // before the button moves or vanishes.
  const press = async (button: Locator) => {
    await button.focus();
    await page.keyboard.press('Enter');
  };
  const isFocused = (button: Locator) =>
    expect.poll(() => button.evaluate((element) => element === document.activeElement)).toBe(true);

  await page.locator('[data-widget-overlay="start"]').click();
  await press(page.getByRole('button', { name: 'Bind Translation Key' }));
  await page.keyboard.type('hello');
  await page.keyboard.press('Enter');
  // The button that opened the binding is no longer the place to be once a key is bound, so the
  // focus goes on to the next control.
  await isFocused(page.getByRole('button', { name: 'Icon', exact: true }));
  await page.getByRole('tab', { name: 'Events', exact: true }).click();
  const cards = page.locator('.event-card');
  const removeEvent = (card: number) =>
    cards.nth(card).locator('.event-cell').getByRole('button', { name: 'Delete' });
  const removeAction = page.locator('.action-row').getByRole('button', { name: 'Delete' });
  await press(cards.last().getByRole('button', { name: 'Move Up' }).first());
  // Locators are looked up anew at each use. The card that was last is now found as the first, and
  // its button has to have kept the focus.
  await isFocused(cards.first().getByRole('button', { name: 'Move Up' }).first());
  await press(removeAction.first());
  // Two events with three actions each make 6, and one is gone.
  await expect.poll(() => removeAction.count()).toBe(5);
  // The action that followed has moved up into the first place and gets the focus.
  await isFocused(removeAction.first());
  await press(removeEvent(1));
  await expect.poll(() => cards.count()).toBe(1);
  // The removed event was the last, so the focus falls back to the one before it.
  await isFocused(removeEvent(0));

  await page.getByRole('tab', { name: 'Multilingual', exact: true }).click();
  await page.getByRole('button', { name: 'Manage Multilingual' }).click();
  const removeLanguage = page.getByRole('dialog').getByRole('button', { name: 'Remove this' });
  await press(removeLanguage.nth(1));
  // Delete buttons of the page behind may match too. The one that confirms comes last.
  await press(page.getByRole('button', { name: 'Delete', exact: true }).last());
  await expect.poll(() => removeLanguage.count()).toBe(2);
  // Of en, de and fr the middle one was removed, so place 1 now belongs to fr, which came after
  // it.
  await isFocused(removeLanguage.nth(1));
});

test('a screen is renamed by what an input method has joined, unless C can’t have the name', async () => {
  const page = await aPageWith({ screens: [aScreen({ name: 'first' })] });
  await page.getByRole('tab', { name: 'Screen', exact: true }).click();
  const row = page.locator('.screen-row');
  await row.click();
  const field = page.getByLabel('Name', { exact: true });
  // Playwright's keyboard doesn't compose text as an input method does, so this goes through the
  // DevTools protocol of Chromium.
  const inputMethod = await page.context().newCDPSession(page);
  // Selects the old name, shows the letters as an unfinished composition with the cursor behind
  // them, then commits the final text in their place.
  const join = async (letters: string, text: string) => {
    await field.selectText();
    const end = letters.length;
    const joined = { text: letters, selectionStart: end, selectionEnd: end };
    await inputMethod.send('Input.imeSetComposition', joined);
    await inputMethod.send('Input.insertText', { text });
  };
  await join('zhuye', '主页');
  await page.getByText('Screen names become part of the C code').waitFor();
  // The letters 'zhuye' would have made a valid name. That the row still says 'first' shows that
  // they weren't taken while being composed.
  expect(await row.textContent()).toContain('first');
  await join('home', 'home');
  await row.getByText('home').waitFor();
});

test('why a component can’t have a name is read below its row', async () => {
  const components = ['knob', 'lamp'].map((name) => ({
    id: name,
    name,
    w: 100,
    h: 40,
    widgets: [],
  }));
  const page = await aPageWith({ components });
  await page.getByRole('tab', { name: 'Custom Components' }).click();
  // The last component is lamp, and it is to get the name that knob already has.
  await page.getByRole('button', { name: 'Rename component' }).last().focus();
  await page.keyboard.press('Enter');
  await page.keyboard.type('knob');
  // Only what isn't cut off can be pressed.
  await page.getByText('The name is invalid or already used').click({ trial: true });
});

test('after a component, the keyboard goes on among the widgets of the screen', async () => {
  const page = await aPageWith({
    components: [{ id: 'knob', name: 'knob', w: 100, h: 40, widgets: [] }],
    screens: [aScreen({ widgets: [aWidget('lv_btn')] })],
  });
  await page.getByRole('tab', { name: 'Custom Components' }).click();
  await page.getByRole('button', { name: 'Back to screen' }).first().press('Enter');
  // The arrows select something only if the focus went to the tree of widgets and didn't stay on
  // the button that has vanished.
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('ArrowDown');
  await page.getByRole('treeitem', { name: 'Button', selected: true }).waitFor();
});

async function aPageWith(fields: Partial<ProjectDocument>): Promise<Page> {
  // The application and the project get separate temporary folders.
  const { address } = await startBuiltApplication(aTempFolder());
  const page = await (await startTestBrowser()).newPage({ viewport: { width: 1280, height: 800 } });
  page.setDefaultTimeout(30_000);
  await openProjectFile(page, address, aTempFolder(), aProject(fields));
  return page;
}
