import type { Page } from 'playwright-core';

/** Goes to a host that was never used before, which first asks for the language. */
export async function openInEnglish(page: Page, address: string): Promise<void> {
  await page.goto(address);
  await page.getByRole('radio', { name: 'English' }).click();
  await page.keyboard.press('Escape');
}
