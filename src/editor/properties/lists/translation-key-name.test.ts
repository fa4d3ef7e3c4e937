import { expect, test } from 'vitest';
import { translationKeyName } from './translation-key-name.ts';

test.each([
  ['Hello World!', [], 'hello_world'],
  ['__OK__', [], 'ok'],
  ['Start', ['start', 'start_2'], 'start_3'],
  ['开始', ['key'], 'key_2'],
])('%s beside %j becomes %s', (text, existingKeys, key) => {
  expect(translationKeyName(text, new Set(existingKeys))).toBe(key);
});
