import { expect, test } from 'vitest';
import { isEnter } from './pressed-key.ts';

test.each([
  ['a press of its own', { isComposing: false, keyCode: 13 }, true],
  ['one that takes over a suggestion', { isComposing: true, keyCode: 229 }, false],
  [
    'one that a browser tells after the text is complete',
    { isComposing: false, keyCode: 229 },
    false,
  ],
])('Enter counts as %s', (_, press, expected) => {
  expect(isEnter({ key: 'Enter', ...press } as KeyboardEvent)).toBe(expected);
});
