import { expect, test } from 'vitest';
import { findCodeEditor } from './code-editors.ts';

const env = {
  Path: 'C:\\Tools;D:\\VS\\BIN',
  LocalAppData: 'C:\\Users\\a\\AppData\\Local',
  ProgramFiles: 'C:\\Program Files',
};
const codium = 'C:\\Program Files\\VSCodium\\VSCodium.exe';

test.each([
  ['an installed one', 'win32', env, [codium], codium],
  [
    'a better one, though only the search path leads to it',
    'win32',
    env,
    [codium, 'D:\\VS\\BIN\\code.cmd', 'D:\\VS\\Code.exe'],
    'D:\\VS\\Code.exe',
  ],
  ['a command', 'linux', { PATH: '/usr/bin::/snap/bin' }, ['/snap/bin/code'], '/snap/bin/code'],
  ['none', 'linux', {}, ['/code'], undefined],
] as const)('the code editor that is started: %s', (_which, platform, env, files, launchPath) => {
  const isFile = (path: string) => files.some((file) => file === path);
  expect(findCodeEditor({ platform, env, isFile })?.launchPath).toBe(launchPath);
});
