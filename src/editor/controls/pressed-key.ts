import type { KeyboardEvent as ReactKeyboardEvent } from 'react';

type KeyPress = KeyboardEvent | ReactKeyboardEvent;

/** Whoever acts on Enter asks here: the key also takes over what an input method suggests. */
export const isEnter = (press: KeyPress): boolean => press.key === 'Enter' && !isJoining(press);

/** Whoever acts on Escape asks here: the key also leaves the suggestions of an input method. */
export const isEscape = (press: KeyPress): boolean => press.key === 'Escape' && !isJoining(press);

/** The press belongs to an input method, which joins several to one character. */
export function isJoining(press: KeyPress): boolean {
  const { isComposing, keyCode } = 'nativeEvent' in press ? press.nativeEvent : press;
  return isComposing || keyCode === inputMethodKeyCode;
}

// Where the text is told to be complete before the press that completed it, only this gives it away.
const inputMethodKeyCode = 229;
