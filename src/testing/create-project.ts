import type { Page } from 'playwright-core';

/** Goes through the last step of the wizard for new projects, which asks for name and place. */
export async function createProject(page: Page, name: string, folder: string): Promise<void> {
  const click = (label: string) =>
    page.getByRole('button', { name: label, exact: true }).last().click();
  await page.getByPlaceholder('Enter project name').fill(name);
  await click('Browse...');
  await page.getByLabel('Path', { exact: true }).last().fill(folder);
  await page.keyboard.press('Enter');
  await click('Select This Folder');
  await click('Create');
  await page.getByRole('tree').waitFor();
}
