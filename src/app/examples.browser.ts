import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { createProject } from '../testing/create-project.ts';
import { openInEnglish } from '../testing/open-in-english.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

test('a new project starts from an example, with its pictures and its code', async () => {
  const [folder, temporary] = [aTempFolder(), aTempFolder()];
  vi.stubEnv('TMPDIR', temporary);
  const { address } = await startBuiltApplication(aTempFolder());
  const page = await (await startTestBrowser()).newPage({ viewport: { width: 1280, height: 800 } });
  await openInEnglish(page, address);

  // The window opens empty, and hears Escape all the same.
  const showExamples = page.getByRole('button', { name: 'Example Projects' });
  await showExamples.click();
  await page.keyboard.press('Escape');
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await showExamples.click();
  const card = page.getByRole('listitem').filter({ hasText: 'Music player' });
  await card.locator('img').waitFor();
  await card.getByRole('button', { name: 'Use This Template' }).click();
  await createProject(page, 'player', folder);

  const inProject = (path: string) => join(folder, 'player', path);
  const project: ProjectDocument = JSON.parse(readFileSync(inProject('player.kzlvgl'), 'utf8'));
  expect(project.display).toEqual({ width: 800, height: 480, colorDepth: 16 });
  expect(project.screens.map(({ name }) => name)).toEqual(['home', 'playlist', 'sound']);
  const brought = ['assets/images/lanterns.png', 'custom/player.c', 'custom/gui_app.c'];
  expect(brought.filter((path) => !existsSync(inProject(path)))).toEqual([]);
  const unpacked = () => readdirSync(temporary).filter((name) => name.startsWith('kz54-'));
  await vi.waitFor(() => expect(unpacked()).toEqual([]));
});
