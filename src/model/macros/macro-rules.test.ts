/*
 * Pins down which macro values and names are accepted, and how often a fault in the table is
 * reported.
 */
import { expect, test } from 'vitest';
import { isValidMacroValue, validateMacros } from './macro-rules.ts';

// An empty value passes for either kind. 4294967295 is 0xffffffff, the largest number allowed, and
// up to three suffix letters may follow.
test.each(['', '0', '4294967295', '0xFFFFFFFFUL', '0X1f', '12ull'])(
  'an address can be %j',
  (value) => expect(isValidMacroValue(value, 'system')).toBe(true),
);

test.each(['4294967296', '0x', '0x100000000', '-1', '1.5', '12ulll', 'BASE + 1', '1 '])(
  'an address can not be %j',
  (value) => expect(isValidMacroValue(value, 'system')).toBe(false),
);

// The accepted value has a backslash and a slash, but neither ends the line nor opens a comment.
test('a macro of the user has to end with its line', () => {
  expect(isValidMacroValue('(BASE + "a\\n" / 2)')).toBe(true);
  for (const value of ['1 // one', '1 /* one', '1\n2', '1 \\', '1 \\ ']) {
    expect(isValidMacroValue(value), value).toBe(false);
  }
});

// The third A has already been met twice, so it adds nothing. An invalid name is never checked for
// duplicates, hence two lines for b.
test('each fault of the macro table is reported once', () => {
  const names = ['A', ' ', 'b', 'b', 'A', 'A'];
  const macros = names.map((name) => ({ name, value: '', kind: 'user' }) as const);
  const address = { name: 'A_DATA', value: 'here', kind: 'system' } as const;
  expect(validateMacros([...macros, address])).toEqual([
    { code: 'name-empty', name: ' ' },
    { code: 'name-invalid', name: 'b' },
    { code: 'name-invalid', name: 'b' },
    { code: 'name-duplicate', name: 'A' },
    { code: 'value-invalid', name: 'A_DATA' },
  ]);
});
