import type { Command } from './command.ts';

export type KeyPress = Pick<
  KeyboardEvent,
  'key' | 'code' | 'ctrlKey' | 'metaKey' | 'shiftKey' | 'altKey'
>;

/**
 * The command whose keys are pressed. Further modifiers don't matter, but of two commands the one
 * that names more of them wins: Ctrl+Shift+E is not Ctrl+E.
 */
export function findPressedCommand(
  commands: readonly Command[],
  press: KeyPress,
  isTyping: boolean,
): Command | undefined {
  const pressed = commands.filter(
    ({ keys, worksWhileTyping }) =>
      keys && isPressed(keys, press) && (worksWhileTyping || !isTyping),
  );
  return pressed.toSorted((a, b) => countKeys(b) - countKeys(a))[0];
}

function isPressed(keys: string, press: KeyPress): boolean {
  const names = keys.split('+');
  const key = names.pop() ?? '';
  return names.every((name) => isHeld[name]?.(press)) && isKey(key, press);
}

const isHeld: Readonly<Record<string, (press: KeyPress) => boolean>> = {
  Ctrl: (press) => press.ctrlKey || press.metaKey,
  Shift: (press) => press.shiftKey,
  Alt: (press) => press.altKey,
};

/** A keyboard without Latin letters is read by the place of the key. */
function isKey(name: string, { key, code }: KeyPress): boolean {
  const hasLatinText = /^[\x20-\x7e]+$/.test(key);
  return hasLatinText ? key.toLowerCase() === name.toLowerCase() : code === `Key${name}`;
}

const countKeys = ({ keys = '' }: Command): number => keys.split('+').length;

export const isMac = /mac/i.test(globalThis.navigator?.platform ?? '');

/** The keys as this machine's keyboard names them. */
export const shownKeys = (keys: string): string => (isMac ? keys.replace('Ctrl', '⌘') : keys);
