import { expect, test, vi } from 'vitest';
import { aScriptedHost } from '../../../testing/a-scripted-host.ts';
import { shownIn } from '../../../testing/a-user.ts';
import { changeUiLanguage } from '../../i18n/texts.ts';
import { ManualFailureDialog } from '../dialogs/help/help-notices.tsx';
import { contactMenu, helpCommands } from './help-commands.tsx';

test('the manual opens in the language of the window', () => {
  const opened: string[] = [];
  aScriptedHost({
    async openHelp(fileName) {
      opened.push(fileName);
      return { success: true };
    },
  });

  for (const language of ['en-US', 'zh-CN'] as const) {
    changeUiLanguage(language);
    helpCommands.manual.run();
  }
  expect(opened).toEqual(['Tarnwick_User_Manual_en.pdf', 'Tarnwick_User_Manual_cn.pdf']);
});

test('a manual that does not open says so on the welcome page, too', async () => {
  aScriptedHost({ openHelp: async () => ({ success: false, error: 'no program opens this' }) });
  helpCommands.manual.run();
  await vi.waitFor(() =>
    expect(shownIn(ManualFailureDialog)?.message).toContain('no program opens this'),
  );
});

test('the menu names the ways to the maker that the build has', () => {
  const ids = (addresses: Parameters<typeof contactMenu>[0]) =>
    contactMenu(addresses).flatMap(({ entries }) =>
      entries.map((entry) => (entry === 'line' ? entry : entry.id)),
    );
  expect(ids({ repository: 'https://a.example', supportMail: 'help@a.example' })).toEqual([
    'help.repository',
    'help.mail',
  ]);
  expect(contactMenu({})).toEqual([]);
});
