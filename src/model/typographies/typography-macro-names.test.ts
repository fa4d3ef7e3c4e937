/*
 * Checks that ids which reduce to the same macro name still get distinct ones.
 */
import { expect, test } from 'vitest';
import { assignTypographyMacroNames } from './typography-macro-names.ts';

test('every typography has a C name of its own', () => {
  const ids = ['  héllo world ', 'a-b', 'a b', 'a_b_2', '标题'];
  const names = assignTypographyMacroNames(ids.map((id) => ({ id, variants: [] })));
  // 'a b' takes the suffix 2 first, so 'a_b_2' has to move on to another name.
  expect([...names.values()]).toEqual([
    'UI_TYPO_H_LLO_WORLD',
    'UI_TYPO_A_B',
    'UI_TYPO_A_B_2',
    'UI_TYPO_A_B_2_2',
    'UI_TYPO_UNNAMED',
  ]);
});
