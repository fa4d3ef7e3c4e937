import { expect, test } from 'vitest';
import type { Command } from './command.ts';
import { findPressedCommand, type KeyPress } from './shortcuts.ts';

const command = (keys: string, more: Partial<Command> = {}): Command => ({
  id: keys,
  label: { text: keys },
  keys,
  run: () => {},
  ...more,
});

const commands = [
  command('Ctrl+E'),
  command('Ctrl+Shift+E'),
  command('Ctrl+Z'),
  command('Ctrl+S', { worksWhileTyping: true }),
  command('Ctrl+/'),
  command('F5'),
  command('Delete'),
];

function press(key: string, more: Partial<KeyPress> = {}, isTyping = false): string | undefined {
  const keyPress = {
    key,
    code: '',
    ctrlKey: false,
    metaKey: false,
    shiftKey: false,
    altKey: false,
  };
  return findPressedCommand(commands, { ...keyPress, ...more }, isTyping)?.id;
}

test('the command that names more of the held keys is meant', () => {
  expect(press('e', { ctrlKey: true })).toBe('Ctrl+E');
  expect(press('E', { ctrlKey: true, shiftKey: true })).toBe('Ctrl+Shift+E');
  expect(press('e')).toBeUndefined();
});

test('modifiers that no command names make no difference', () => {
  expect(press('F5', { ctrlKey: true })).toBe('F5');
  expect(press('s', { metaKey: true })).toBe('Ctrl+S');
});

test('a letter is read by its text, and by its place only on a keyboard without Latin letters', () => {
  const french = press('w', { ctrlKey: true, code: 'KeyZ' });
  const russian = press('я', { ctrlKey: true, code: 'KeyZ' });
  expect([french, russian]).toEqual([undefined, 'Ctrl+Z']);
});

test('a text field keeps its keys, except those that work everywhere', () => {
  expect(press('z', { ctrlKey: true }, true)).toBeUndefined();
  expect(press('Delete', {}, true)).toBeUndefined();
  expect(press('s', { ctrlKey: true }, true)).toBe('Ctrl+S');
});
