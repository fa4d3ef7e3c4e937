import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { openInEnglish } from './open-in-english.ts';

/** Goes to a host that was never used before, and opens a project there, in English. */
export async function openProjectFile(
  page: Page,
  address: string,
  folder: string,
  project: ProjectDocument,
): Promise<void> {
  const file = join(folder, 'demo.kzlvgl');
  mkdirSync(folder, { recursive: true });
  writeFileSync(file, JSON.stringify(project));
  await openInEnglish(page, address);
  await page.keyboard.press('Control+o');
  await page.getByLabel('Path').fill(file);
  await page.keyboard.press('Enter');
  await page.getByRole('tree').waitFor();
}
