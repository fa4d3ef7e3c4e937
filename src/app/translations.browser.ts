/*
 * Drives the translation panel of the built application in a real browser, on projects written to
 * a temporary folder. The first test follows texts from widgets to keys, through CSV imports into
 * several languages, and back into the saved project file; after that it tries undo, the questions
 * before a loss, and a change of project in the middle of typing. The second replaces the single
 * language of a project and sets the startup and fallback languages. The steps build on each
 * other, so one that is moved or dropped changes what later ones find.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { tFor } from '../editor/i18n/texts.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { openProjectFile } from '../testing/open-project-file.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

const t = tFor('en-US');

test('texts of all screens get their German from a translator', async () => {
  const folder = aTempFolder();
  const { address } = await startBuiltApplication(join(folder, 'data'));
  const page = await (await startTestBrowser()).newPage({ viewport: { width: 1600, height: 900 } });
  const label = (id: string, text: string) => aWidget('lv_label', { id, properties: { text } });
  const screens = [
    aScreen({ id: 'a', name: 'first', widgets: [label('hello', 'Hello')] }),
    aScreen({ id: 'b', name: 'second', widgets: [label('bye', 'Bye')] }),
  ];
  await openProjectFile(page, address, folder, aProject({ screens }));
  // A locator is looked up anew at each use, so the same call finds whichever button of that name
  // comes first at that moment.
  const button = (name: string) => page.getByRole('button', { name, exact: true }).first();
  // Writes the file into the project's folder before the dialog opens, so that the dialog can list
  // it by name.
  const importTexts = async (name: string, text: string | Uint8Array) => {
    writeFileSync(join(folder, name), text);
    await button(t('i18nPanel.importCsv')).click();
    await page.getByRole('option', { name }).dblclick();
  };

  await page.getByRole('tab', { name: t('i18nPanel.title') }).click();
  await page
    .locator('.empty-state')
    .getByText(t('i18nPanel.addKey'), { exact: true })
    .press('Enter');
  await page.keyboard.type('greeting');
  await page.keyboard.press('Enter');
  const key = page.getByRole('textbox', { name: t('i18nPanel.columnKey'), exact: true });
  expect(await key.inputValue()).toBe('greeting');

  await button(t('i18nPanel.view.byWidget')).click();
  // Two labels have a text without a key, so there are two buttons to click, and the next line
  // waits until none is left. The keys made here are key_text_1 and key_text_2, which the CSV
  // files below rely on.
  await button(t('i18nPanel.bind')).click();
  await button(t('i18nPanel.bind')).click();
  await button(t('i18nPanel.bind')).waitFor({ state: 'detached' });
  await button(t('i18nPanel.view.byKey')).click();
  await button(t('i18nPanel.addLanguage')).click();
  await page.getByPlaceholder(t('i18nPanel.newLanguageNamePlaceholder')).fill('de');
  await page.keyboard.press('Enter');

  // The header says DE while the language was added as de: the import has to match them regardless
  // of case.
  await importTexts('good.csv', 'key,DE\nkey_text_1,Grüß Gott\nkey_text_2,Auf Wiedersehen');
  await button('de: Auf Wiedersehen').waitFor();
  // In Latin-1, ü and ß are single bytes that are not valid UTF-8 at this place. Each decodes to
  // one replacement character, so "Grüß dich" shows up as "Gr", two of those, and " dich".
  await importTexts('latin-1.csv', Buffer.from('key,de\nkey_text_1,Grüß dich', 'latin1'));
  await page.getByText('Gr\ufffd\ufffd dich').waitFor();
  // Leaving the preview must not import anything, so the good text from before is still there.
  await page.keyboard.press('Escape');
  await button('de: Grüß Gott').waitFor();

  // The project has no French yet, so this import needs a confirmation that adds the language
  // first.
  await importTexts('french.csv', 'key,fr\nkey_text_1,Bonjour');
  await button(t('common.add')).click();
  await button('Français: Bonjour').waitFor();

  await page.getByRole('combobox', { name: t('i18nPanel.previewLanguage') }).click();
  await page.getByRole('option', { name: 'de' }).click();
  await page.locator('[data-canvas-frame]').getByText('Grüß Gott').waitFor();
  await page.keyboard.press('Control+s');
  // Reads the file from disk instead of asking the page, and keeps the text keys of the first
  // widget of each screen. The key press returns before the file is written, hence the polling
  // below.
  const saved = () => {
    const file = readFileSync(join(folder, 'demo.kzlvgl'), 'utf8');
    return (JSON.parse(file) as ProjectDocument).screens.map(({ widgets }) => widgets[0]?.textKeys);
  };
  await expect.poll(saved).toEqual([{ text: 'key_text_1' }, { text: 'key_text_2' }]);

  const unbind = page.locator('.text-key').getByRole('button', { name: t('i18nPanel.unbind') });
  await page.locator('[data-widget-overlay=hello]').click();
  await unbind.click();
  // Without its key the label keeps the text of the previewed language, not the "Hello" it began
  // with.
  await page.getByRole('textbox', { name: 'Text' }).getByText('Grüß Gott').waitFor();
  await page.keyboard.press('Control+z');
  // The widget is selected again after the undo, because its properties have to be on show for the
  // button to be found.
  await page.locator('[data-widget-overlay=hello]').click();
  await unbind.waitFor();

  // Nothing brings them back, so it takes more than a click to lose them.
  await button(t('i18nPanel.view.byKey')).click();
  // The second language in the list is de. Its two imported texts are the 2 in the question;
  // French has just one.
  await page
    .getByRole('button', { name: t('i18nPanel.removeLanguage') })
    .nth(1)
    .click();
  await page.getByText(t('i18nPanel.removeLanguageConfirm', { number: 2 })).waitFor();
  await button(t('common.cancel')).click();
  await page.getByRole('checkbox', { name: t('i18nPanel.columnKey'), exact: true }).check();
  await button(t('i18nPanel.deleteSelected')).click();
  // Of the selected keys, two are bound to labels, while greeting is bound to none.
  await page.getByText(t('i18nPanel.removeKeysConfirm', { used: 2 })).waitFor();
  await button(t('common.cancel')).click();

  // What is typed for this project must not reach the next one.
  await button('de: Grüß Gott').click();
  const typing = page.getByText(t('i18nPanel.editValueTitle'));
  await typing.waitFor();
  // The edit is left open on purpose: no Enter follows, so the typed character is still pending
  // when the other project is opened.
  await page.keyboard.type('!');
  const other = join(folder, 'other.kzlvgl');
  writeFileSync(other, JSON.stringify(aProject()));
  await page.keyboard.press('Control+o');
  await button(t('unsaved.discard')).click();
  await page.getByLabel('Path').fill(other);
  await page.keyboard.press('Enter');
  await typing.waitFor({ state: 'detached' });
});

test('Chinese takes the place of the only language, and is what the product starts with', async () => {
  const folder = aTempFolder();
  const { address } = await startBuiltApplication(join(folder, 'data'));
  const page = await (await startTestBrowser()).newPage({ viewport: { width: 1600, height: 900 } });
  // One language and one key without any value: the key has to outlive the removal of the
  // language.
  const i18n = {
    languages: [{ code: 'en', displayName: 'English' }],
    fallbackLanguage: 'en',
    entries: [{ key: 'greeting', values: {} }],
  };
  await openProjectFile(page, address, folder, aProject({ i18n }));
  const button = (name: string) => page.getByRole('button', { name, exact: true }).first();
  const addLanguage = async (name: string) => {
    await button(t('i18nPanel.addLanguage')).click();
    await page.getByPlaceholder(t('i18nPanel.newLanguageNamePlaceholder')).fill(name);
    await page.keyboard.press('Enter');
  };
  await page.getByRole('tab', { name: t('i18nPanel.title') }).click();
  await button(t('i18nPanel.removeLanguage')).click();
  await addLanguage('zh');
  const key = page.getByRole('textbox', { name: t('i18nPanel.columnKey'), exact: true });
  // Seeing the key again after the first language has gone and another has come shows that the
  // entries were kept.
  expect(await key.inputValue()).toBe('greeting');

  await addLanguage('de');
  await button(t('i18nPanel.manageLanguages')).click();
  const choose = (name: string) => page.getByRole('radio', { name, exact: true }).click();
  // The two choices differ from each other, so a mix-up of startup and fallback would show in the
  // saved file.
  await choose(`${t('i18nPanel.langStartup')}: zh`);
  await choose(`${t('i18nPanel.langFallback')}: de`);
  await page.keyboard.press('Escape');
  await page.keyboard.press('Control+s');
  const saved = () => {
    const file = readFileSync(join(folder, 'demo.kzlvgl'), 'utf8');
    const { fallbackLanguage, startupLanguage } = (JSON.parse(file) as ProjectDocument).i18n ?? {};
    return { fallbackLanguage, startupLanguage };
  };
  await expect.poll(saved).toEqual({ fallbackLanguage: 'de', startupLanguage: 'zh' });
});
