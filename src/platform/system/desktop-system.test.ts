/*
 * Checks which commands desktopSystem starts for paths and links on Linux and Windows, and what it
 * answers when it starts none or the command fails. Each test builds a desktop over fake processes
 * and compares their `started` list with the expected commands. Warnings about refused links are
 * collected in `logged`.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { fakeProcesses, type ProcessScript } from '../../testing/fake-processes.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import type { AppLogEntry } from '../log/log-line.ts';
import { desktopSystem } from './desktop-system.ts';

function aDesktop(platform: 'linux' | 'win32' = 'linux', script?: ProcessScript) {
  const processes = fakeProcesses(script);
  const logged: AppLogEntry[] = [];
  const appLog = { write: (entry: AppLogEntry) => void logged.push(entry) };
  return { system: desktopSystem(processes, appLog, platform), started: processes.started, logged };
}

test('paths and links open in the programs of the system', async () => {
  const folder = aTempFolder();
  // The file must really exist, since openPath looks it up on the disk before it starts anything.
  // The space in its name shows that a path stays one argument, without quotes.
  const file = join(folder, 'a b.pdf');
  writeFileSync(file, '');
  const linux = aDesktop('linux');
  const windows = aDesktop('win32');

  for (const { system } of [linux, windows]) {
    expect(await system.openPath(file)).toEqual({ success: true });
    expect(await system.showInFolder(file)).toEqual({ success: true });
    expect(await system.openLink('https://example.com/a b?c=1&d')).toEqual({ success: true });
    expect(await system.openLink('mailto:help@example.com')).toEqual({ success: true });
  }

  // Parsing turns the space of the address into %20, so the link that is started differs from the
  // one passed in.
  const links = ['https://example.com/a%20b?c=1&d', 'mailto:help@example.com'];
  expect(linux.started).toEqual(
    [file, folder, ...links].map((target) => ({ file: 'xdg-open', args: [target] })),
  );
  expect(windows.started).toEqual([
    { file: 'explorer.exe', args: [file] },
    { file: 'explorer.exe', args: ['.'], cwd: folder },
    ...links.map((link) => ({ file: 'rundll32.exe', args: ['url.dll,FileProtocolHandler', link] })),
  ]);
});

// '--help' does not parse as a URL at all, while 'C:\\a.exe' parses with the protocol `c:`.
// Neither passes the list of allowed protocols.
test.each(['file:///etc/passwd', 'vscode://open?x', 'javascript:alert(1)', '--help', 'C:\\a.exe'])(
  'the link "%s" is refused and logged',
  async (address) => {
    const { system, started, logged } = aDesktop();
    expect(await system.openLink(address)).toMatchObject({ success: false });
    expect(started).toEqual([]);
    expect(logged).toMatchObject([{ level: 'warn', source: 'app' }]);
  },
);

test('what does not open is an answer', async () => {
  const { system, started } = aDesktop('linux', () => ({ exitCode: 3 }));
  const folder = join(aTempFolder(), 'gone');

  expect(await system.openPath(folder)).toMatchObject({ success: false });
  expect(started).toEqual([]);
  // From here on the lookup succeeds, so xdg-open is started and its exit code 3 becomes the
  // error.
  mkdirSync(folder);
  expect(await system.openPath(folder)).toEqual({
    success: false,
    error: `no program opens ${folder} (exit code 3)`,
  });
});
