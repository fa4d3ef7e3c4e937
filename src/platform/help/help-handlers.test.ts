/*
 * Runs the help handlers against a temporary folder laid out like an installed application, with a
 * fake system that records what would be opened. `aHelp` builds that folder without any documents
 * in it, so a missing file is the starting state and each test adds just the ones it needs.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { fakeSystem } from '../../testing/fake-system.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { readApplicationInfo } from './application-info.ts';
import { helpHandlers } from './help-handlers.ts';

/**
 * The given addresses go through package.json and `readApplicationInfo` before they reach the
 * handlers, so the tests cover that path as well. What remains of the info, the version, is what
 * `about` answers.
 */
function aHelp(about: object = {}) {
  const application = aTempFolder();
  const shipped = join(application, 'shipped');
  for (const name of ['manual', 'licenses', 'changelog']) {
    mkdirSync(join(shipped, name), { recursive: true });
  }
  writeFileSync(join(application, 'package.json'), JSON.stringify({ version: '1.2.3', about }));
  const { addresses, ...info } = readApplicationInfo(application);
  const system = fakeSystem();
  const handlers = helpHandlers({ folders: { shipped }, system, addresses, about: () => info });
  return { shipped, system, handlers };
}

test('the manual opens when it is there', async () => {
  const { shipped, system, handlers } = aHelp();
  const manual = join(shipped, 'manual', 'Tarnwick_User_Manual_en.pdf');
  const open = () => handlers.openHelp('Tarnwick_User_Manual_en.pdf');

  // The same call fails before the file exists and succeeds after it, so a handler has to look at
  // the disk each time and may not remember an earlier miss.
  expect(await open()).toEqual({ success: false, error: 'Manual not found' });
  expect(system.opened).toEqual([]);

  writeFileSync(manual, '');
  expect(await open()).toEqual({ success: true });
  expect(system.opened).toEqual([manual]);
});

test('texts are read from their own folder only', async () => {
  const { shipped, handlers } = aHelp();
  // An empty file must count as found: success depends on the path, not on the text.
  writeFileSync(join(shipped, 'changelog', 'changeLog_cn.txt'), '');
  writeFileSync(join(shipped, 'licenses', 'LICENSES.txt'), 'MIT');
  const missing = { success: false, error: 'Changelog file not found' };

  expect(await handlers.getChangelogText('changeLog_cn.txt')).toEqual({
    success: true,
    content: '',
  });
  expect(await handlers.getLicenseText('LICENSES.txt')).toEqual({ success: true, content: 'MIT' });
  // The first name is well formed but absent. The others are refused by their form, even the one
  // that leads to a licence file which does exist.
  for (const name of ['changeLog_en.txt', '../licenses/LICENSES.txt', '..', '', '/etc/passwd']) {
    expect(await handlers.getChangelogText(name)).toEqual(missing);
  }
});

test('the build says who made it and when', async () => {
  const addresses = { repository: 'https://example.com/code', supportMail: 'help@example.com' };
  const { handlers, system } = aHelp(addresses);

  expect(await handlers.getAboutInfo()).toEqual({ version: '1.2.3', addresses });
  await handlers.openRepo();
  await handlers.openEmail();
  // No forum address was given, so this call fails and adds nothing to `system.opened`.
  expect(await handlers.openForum()).toMatchObject({ success: false });
  expect(system.opened).toEqual(['https://example.com/code', 'mailto:help@example.com']);
});
