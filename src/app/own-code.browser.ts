/*
 * Follows code that a user writes by hand, in files beside the generated code and in actions of
 * events, from the editor to the disk. The tests work in the built application through a browser
 * and compare the files in the project folder. They wait for the disk with vi.waitFor, since the
 * page saves after the key press has returned. Conflicts with another program and leaving with
 * unsaved text are the cases in which text could get lost.
 */
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { tFor } from '../editor/i18n/texts.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { openProjectFile } from '../testing/open-project-file.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

/**
 * Buttons and fields are found by the same texts that the page shows, so new wording doesn't break
 * the tests.
 */
const t = tFor('en-US');

/**
 * Its id, the name of the screen and the event make up the name main_ok_clicked that is looked for
 * below.
 */
const okButton = aWidget('lv_btn', {
  id: 'ok',
  events: [
    {
      id: 'click',
      code: 'LV_EVENT_CLICKED',
      actions: [{ id: 'go', type: 'custom-code', customCode: 'go();' }],
    },
  ],
});

test('own code is written beside the generated code, and never lost', async () => {
  const folder = join(aTempFolder(), 'demo');
  const ownFile = join(folder, 'custom', 'a.c');
  mkdirSync(join(folder, 'custom'), { recursive: true });
  // Written before the application opens the project, with the line ends of Windows.
  writeFileSync(ownFile, 'int a;\r\n');
  const { address } = await startBuiltApplication(aTempFolder());
  const page = await (await startTestBrowser()).newPage();
  const project = aProject({ screens: [aScreen({ name: 'main', widgets: [okButton] })] });
  await openProjectFile(page, address, folder, project);
  const tab = (name: string) => page.getByRole('tab', { name, exact: true });
  const button = (name: string) => page.getByRole('button', { name, exact: true });

  await tab(t('menu.codePreview')).click();
  const field = page.getByRole('textbox', { name: t('codePreview.editArea') });
  await field.press('Control+Home');
  await page.keyboard.type('int b;\n');
  await page.keyboard.press('Control+s');
  // A text field in a browser has only \n. The file must get its \r\n back, for the new line too.
  await vi.waitFor(() => expect(readFileSync(ownFile, 'utf8')).toBe('int b;\r\nint a;\r\n'));

  // Another program writes the file while there is unsaved text in the editor.
  await page.keyboard.type('int c;\n');
  writeFileSync(ownFile, 'int other;\n');
  // The second file is a signal: once its button appears, the page has looked at the folder again,
  // and the next check doesn't come too early.
  writeFileSync(join(folder, 'custom', 'b.c'), '');
  await button('b.c').waitFor();
  // The cursor stood behind 'int b;', so the new line comes second. The text of the other program
  // hasn't replaced what was unsaved.
  expect(await field.inputValue()).toBe('int b;\nint c;\nint a;\n');

  await tab(t('canvas.title')).click();
  await page.locator('[data-widget-overlay=ok]').click({ button: 'right' });
  await page.getByRole('menuitem', { name: t('codeNav.goToCallback') }).click();
  const marked = page.locator('.code-row[data-marked] code');
  // The lines are marked after the jump, so they are read again until they fit. Other marked lines
  // may be among them.
  await vi.waitFor(async () =>
    expect((await marked.allTextContents()).map((line) => line.trim())).toEqual(
      expect.arrayContaining(['void main_ok_clicked(lv_event_t *e)', 'go();', '}']),
    ),
  );

  // What is built is what stands in the editor, once the other text may go.
  await button(t('toolbar.generateCodeTooltip')).click();
  await page.getByText(t('changedFile.customTitle')).waitFor();
  // Cancelling leaves the file as the other program wrote it, so the question comes again at the
  // next try.
  await button(t('common.cancel')).click();
  expect(readFileSync(ownFile, 'utf8')).toBe('int other;\n');
  await button(t('toolbar.generateCodeTooltip')).click();
  await button(t('changedFile.overwrite')).click();
  // Now the text of the editor replaces it before the code is generated.
  await vi.waitFor(() => expect(readFileSync(ownFile, 'utf8')).toContain('int c;'));
  await tab(t('codeDiff.title')).click();
  // Right after generating there is nothing left that would change, while the history names the
  // files that were written.
  await page.getByText(t('codeDiff.pendingNoneTitle')).waitFor();
  await button(t('codeDiff.modeHistory')).click();
  await page.getByTitle('generated/screens/main/main.c').first().waitFor();

  await tab(t('menu.codePreview')).click();
  await button('a.c').first().click();
  await field.press('Control+Home');
  await page.keyboard.type('int d;\n');
  // Opening another project with unsaved text leads to a question that names the file. Saving from
  // there has to reach the disk.
  await page.keyboard.press('Control+o');
  await page.getByText('custom/a.c').last().waitFor();
  await button(t('common.save')).last().click();
  await vi.waitFor(() => expect(readFileSync(ownFile, 'utf8')).toMatch(/^int d;/));
});

test('the code of an unfinished action is saved before the project is left', async () => {
  const folder = join(aTempFolder(), 'demo');
  const { address } = await startBuiltApplication(aTempFolder());
  const page = await (await startTestBrowser()).newPage();
  const event = { id: 'click', code: 'LV_EVENT_CLICKED', actions: [] };
  const widgets = [aWidget('lv_btn', { id: 'ok', events: [event] })];
  await openProjectFile(page, address, folder, aProject({ screens: [aScreen({ widgets })] }));
  // The same name can stand on the page and in a window above it. The one in the window comes
  // last.
  const button = (name: string) => page.getByRole('button', { name, exact: true }).last();
  const actionWindow = page.getByRole('dialog', { name: t('event.actionDialog.title') });

  await page.locator('[data-widget-overlay=ok]').click();
  await page.getByRole('tab', { name: t('event.title') }).click();
  const code = page.getByRole('textbox', { name: t('event.actionDialog.customCode') });

  await button(t('event.actionDialog.addAction')).click();
  // Tab indents there, so without this no key would lead to OK.
  await code.press('Escape');
  await actionWindow.locator('.primary:focus').waitFor();
  await page.keyboard.press('Escape');
  await actionWindow.waitFor({ state: 'detached' });

  await button(t('event.actionDialog.addAction')).click();
  await code.fill('go();');
  // The window is never confirmed. Its code has to get into the project all the same, once the
  // question about unsaved changes is answered with Save.
  await page.keyboard.press('Control+s');
  await page.keyboard.press('Control+o');
  await page.getByText(t('unsaved.openAction')).waitFor();
  await button(t('common.save')).click();
  await vi.waitFor(() =>
    expect(readFileSync(join(folder, 'demo.kzlvgl'), 'utf8')).toContain('go();'),
  );
});
