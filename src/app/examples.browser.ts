/*
 * Drives the built application in a test browser through starting a project from an example. The
 * first test follows one example from its card to the files on disk and to the emptied temporary
 * folder. The second holds back the request to unpack until the wizard is open, so that the
 * example has to arrive in a wizard that was there before it.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { afterEach, expect, test, vi } from 'vitest';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { createProject } from '../testing/create-project.ts';
import { openInEnglish } from '../testing/open-in-english.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

afterEach(() => {
  vi.unstubAllEnvs();
});

test('a new project starts from an example, with its pictures and its code', async () => {
  const [folder, temporary] = [aTempFolder(), aTempFolder()];
  // Set before the host starts, as a child process takes over the environment of that moment. The
  // last check looks for leftovers in this folder.
  vi.stubEnv('TMPDIR', temporary);
  const { address } = await startBuiltApplication(aTempFolder());
  const page = await (await startTestBrowser()).newPage({ viewport: { width: 1280, height: 800 } });
  await openInEnglish(page, address);

  // The window opens empty, and hears Escape all the same.
  const showExamples = page.getByRole('button', { name: 'Example Projects' });
  await showExamples.click();
  await page.getByRole('dialog').waitFor();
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
  // Comparing the list of missing paths, and not a yes or no, lets a failure name the files that
  // did not come along.
  expect(brought.filter((path) => !existsSync(inProject(path)))).toEqual([]);
  const unpacked = () => readdirSync(temporary).filter((name) => name.startsWith('kz54-'));
  // Polls, since nothing on the page tells when the unpacked copy has been removed.
  await vi.waitFor(() => expect(unpacked()).toEqual([]));
});

test('the wizard that is open when an example has been unpacked goes on with it', async () => {
  const { address } = await startBuiltApplication(aTempFolder());
  const page = await (await startTestBrowser()).newPage();
  // This has to come before the page opens: a route catches only sockets that are made after it.
  await page.routeWebSocket('**', (socket) => {
    const host = socket.connectToServer();
    socket.onMessage(async (message) => {
      const isUnpacking = message.includes('exampleExtract');
      // Only the message that asks for unpacking waits, until Control+n below has brought up the
      // wizard with its versions. Other messages go on at once, and Playwright passes the host's
      // answers to the page by itself.
      if (isUnpacking) await page.getByRole('radio', { name: '9.6.0' }).waitFor();
      host.send(message);
    });
  });
  await openInEnglish(page, address);
  await page.getByRole('button', { name: 'Example Projects' }).click();
  await page.getByRole('button', { name: 'Use This Template' }).first().click();
  await page.keyboard.press('Control+n');
  await page.getByPlaceholder('Enter project name').fill('player');
  await page.getByRole('dialog').getByText('Music player').waitFor();
});
