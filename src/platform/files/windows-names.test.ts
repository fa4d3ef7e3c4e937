/*
 * Sends good and bad names through one filter that must leave exactly the good ones: "com10"
 * passes, as a device has one digit.
 */
import { expect, test } from 'vitest';
import { isWindowsName } from './windows-names.ts';

test('Windows has rules for names', () => {
  const good = ['a b.c', '.gitignore', '温控.png', 'console', 'com10', 'a..b'];
  const bad = [
    '',
    'a/b',
    'a\\b',
    'a:b',
    'what?',
    'new\nline',
    'end.',
    'end ',
    'CON',
    'aux.c',
    'lpt1',
  ];
  expect([...good, ...bad].filter(isWindowsName)).toEqual(good);
});
