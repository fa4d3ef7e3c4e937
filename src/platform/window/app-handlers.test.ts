/*
 * Runs the handlers that the page calls against a fake window and fake dialogs, with a real
 * HostBridge and LaunchFiles. anApplication wires them together and hands back the fakes, so that
 * a test can call a handler and then read what reached the window or the user.
 */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { type DialogScript, fakeDialogs } from '../../testing/fake-dialogs.ts';
import { fakeWindow } from '../../testing/fake-shell.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { HostBridge } from '../server/host-bridge.ts';
import { appHandlers } from './app-handlers.ts';
import { LaunchFiles } from './launch-files.ts';

function anApplication(answers?: DialogScript) {
  const window = fakeWindow();
  const dialogs = fakeDialogs(answers);
  const bridge = new HostBridge({ write() {} });
  const launchFiles = new LaunchFiles(bridge, undefined);
  // changeLanguage writes into this object and selectFolder reads it at each call, so the first
  // title is Chinese and the second English.
  const language = { current: 'zh-CN' as const };
  const app = appHandlers({ window, bridge, dialogs, launchFiles, language });
  return { window, dialogs, app };
}

test('the same button maximises the window and restores it', async () => {
  const { app } = anApplication();
  const modes = [await app.isMaximized()];
  await app.maximizeWindow();
  modes.push(await app.isMaximized());
  await app.maximizeWindow();
  modes.push(await app.isMaximized());
  expect(modes).toEqual([false, true, false]);
});

test('a folder is asked for in the language of the page', async () => {
  const { app, dialogs } = anApplication({ pickFolder: ['/projects'] });
  expect(await app.selectFolder()).toBe('/projects');
  app.changeLanguage('en-US');
  // The script holds a single folder, so the second question ends without one, which the page sees
  // as null.
  expect(await app.selectFolder()).toBeNull();
  expect(dialogs.asked.map(({ options }) => options.title)).toEqual([
    '选择工程路径',
    'Select Project Path',
  ]);
});

test('only known edit commands reach the page', async () => {
  const { app, window } = anApplication();
  expect(await app.clipboardEditAction('select-all')).toEqual({ success: true });
  // The cast gets past the type, as a message from the page could at run time.
  expect(await app.clipboardEditAction('undo' as never)).toEqual({
    success: false,
    error: 'unknown clipboard action: undo',
  });
  // The refused 'undo' leaves no entry here: the check comes before window.edit.
  expect(window.log).toEqual(['open splash', 'edit select-all']);
});

test('a thumbnail is the whole image, whatever the case of its name', async () => {
  const { app } = anApplication();
  const path = join(aTempFolder(), 'Logo.PNG');
  writeFileSync(path, 'picture');
  // This is the base64 form of the bytes of 'picture', so the content is passed on without being
  // read as an image. The type comes from the extension in lower case.
  expect(await app.imageGetThumbnail(path)).toBe('data:image/png;base64,cGljdHVyZQ==');
  expect(await app.imageGetThumbnail(`${path}.missing`)).toBeNull();
});
