import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { tFor } from '../editor/i18n/texts.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { openProjectFile } from '../testing/open-project-file.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

const t = tFor('en-US');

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
  await vi.waitFor(() => expect(readFileSync(ownFile, 'utf8')).toBe('int b;\r\nint a;\r\n'));

  // Another program writes the file while there is unsaved text in the editor.
  await page.keyboard.type('int c;\n');
  writeFileSync(ownFile, 'int other;\n');
  writeFileSync(join(folder, 'custom', 'b.c'), '');
  await button('b.c').waitFor();
  expect(await field.inputValue()).toBe('int b;\nint c;\nint a;\n');

  await tab(t('canvas.title')).click();
  await page.locator('[data-widget-overlay=ok]').click({ button: 'right' });
  await page.getByRole('menuitem', { name: t('codeNav.goToCallback') }).click();
  const marked = page.locator('.code-row[data-marked] code');
  await vi.waitFor(async () =>
    expect((await marked.allTextContents()).map((line) => line.trim())).toEqual(
      expect.arrayContaining(['void main_ok_clicked(lv_event_t *e)', 'go();', '}']),
    ),
  );

  // What is built is what stands in the editor.
  await button(t('toolbar.generateCodeTooltip')).click();
  await vi.waitFor(() => expect(readFileSync(ownFile, 'utf8')).toContain('int c;'));
  await tab(t('codeDiff.title')).click();
  await page.getByText(t('codeDiff.pendingNoneTitle')).waitFor();
  await button(t('codeDiff.modeHistory')).click();
  await page.getByTitle('generated/screens/main/main.c').first().waitFor();

  await tab(t('menu.codePreview')).click();
  await button('a.c').first().click();
  await field.press('Control+Home');
  await page.keyboard.type('int d;\n');
  await page.keyboard.press('Control+o');
  await page.getByText('custom/a.c').last().waitFor();
  await button(t('common.save')).last().click();
  await vi.waitFor(() => expect(readFileSync(ownFile, 'utf8')).toMatch(/^int d;/));
});
