import { expect, test } from 'vitest';
import { stillEntered } from './entered-instance.ts';

const child = { instanceId: 'dial', childId: 'needle' };

test.each([
  ['stays entered while it is selected', 'dial', ['dial'], null, 'dial'],
  ['is left with its selection', 'dial', ['other'], null, null],
  ['is entered when one of its widgets is selected elsewhere', null, ['dial'], child, 'dial'],
])('an instance %s', (_, entered, selectedIds, selectedInstanceChild, expected) => {
  expect(stillEntered(entered, { selectedIds, selectedInstanceChild })).toBe(expected);
});
