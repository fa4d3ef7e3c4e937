import { expect, test } from 'vitest';
import { isStyleOverridden, resetStyleKeys, upsertStyleValues } from './style-edits.ts';

const place = { part: 'main', state: 'default' };
const pressed = { part: 'main', state: 'pressed' };
const red = { property: 'bg_color', ...place, value: '#FF0000' };
const blue = { ...red, value: '#0000FF' };
const pressedRed = { ...red, ...pressed };

test('a written value replaces the one of its part and state in place, or goes to the end', () => {
  const changes = upsertStyleValues([red, pressedRed], { bg_color: '#0000FF', radius: 4 }, place);
  expect(changes).toEqual([blue, pressedRed, { property: 'radius', ...place, value: 4 }]);
});

test('a reset brings back the value of the component, and touches no other state', () => {
  const changes = [blue, pressedRed];
  expect(resetStyleKeys(changes, ['bg_color'], place)).toEqual([pressedRed]);
  expect(resetStyleKeys(changes, ['bg_color'], place, [red])).toEqual([pressedRed, red]);
});

test('what an instance has in common with its component is not overridden', () => {
  expect(isStyleOverridden([red], 'bg_color', place)).toBe(true);
  expect(isStyleOverridden([red], 'bg_color', place, [red])).toBe(false);
  expect(isStyleOverridden([red], 'bg_color', place, [blue])).toBe(true);
});
