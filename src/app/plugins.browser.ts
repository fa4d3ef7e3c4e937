/*
 * Takes a plug-in through the built application as a user would: it is copied into a fresh user
 * data folder, run from the Tools menu on a project file, and its report is worked through in the
 * browser. What the user ticks is checked twice, in the file on disk and in the panel.
 */
import { cpSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { type TextKey, tFor } from '../editor/i18n/texts.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { openInEnglish } from '../testing/open-in-english.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
import { writeFiles } from '../testing/write-files.ts';

const t = tFor('en-US');
const plugin = join(import.meta.dirname, '..', 'testing', 'app-wizard-plugin');

test('a plug-in converts a project, and the user works through its report', async () => {
  const [userData, folder] = [aTempFolder(), aTempFolder()];
  cpSync(plugin, join(userData, 'plugins', 'app-wizard'), { recursive: true });
  writeFiles(folder, { 'Washer.AppWizard': '' });
  // Nobody has signed it.
  vi.stubEnv('TARNWICK_DEV', '1');
  const { address } = await startBuiltApplication(userData);
  vi.unstubAllEnvs();
  const page = await (await startTestBrowser()).newPage();
  page.setDefaultTimeout(30_000);
  const click = (key: TextKey) => page.getByRole('button', { name: t(key), exact: true }).click();

  await openInEnglish(page, address);
  await page.getByRole('menuitem', { name: t('menu.tools') }).click();
  await page.getByRole('menuitem', { name: t('menu.appWizardImport') }).click();
  // Both choosers get the same folder, so the converted project lands beside its source, and the
  // review file is found below Washer in that folder.
  for (const button of ['appWizardImport.selectFile', 'wizard.projectConfig.browse'] as const) {
    await click(button);
    await page.locator('.file-path input').fill(folder);
    await page.keyboard.press('Enter');
    await page.getByRole('button', { name: 'Select This Folder' }).click();
  }
  await click('appWizardImport.start');
  await click('appWizardImport.openProject');

  const finding = page.getByRole('listitem').filter({ hasText: 'The font of the title' });
  await finding.getByRole('button').click();
  // A click on the finding has to select the widget it is about.
  await page.getByRole('treeitem', { name: 'title', selected: true }).waitFor();
  await finding.getByRole('checkbox').check();
  const review = join(folder, 'Washer', 'import', 'review.json');
  // The tick reaches the disk some time after the click. Until the file exists readFileSync
  // throws, which waitFor takes as one more failed try.
  await vi.waitFor(() => expect(readFileSync(review, 'utf8')).toContain('"finding-2"'));
  // What was ticked stays so while another tab is shown.
  await page.getByRole('tab', { name: t('log.title'), exact: true }).click();
  await page.getByRole('tab', { name: t('importReportPanel.title') }).click();
  expect(await finding.getByRole('checkbox').isChecked()).toBe(true);
});
