import { expect, test } from 'vitest';
import { autoWidgetName, copyName, isValidVarName, nextAutoNameIndex } from './widget-names.ts';

test('a new widget is named after its document and type, with the first free number', () => {
  const taken = new Set(['ui_My_Screen_ButtonMatrix_1', 'ui_My_Screen_ButtonMatrix_3']);
  expect(nextAutoNameIndex(taken, 'My Screen', 'Button Matrix')).toBe(2);
  expect(autoWidgetName('3 screen-a', 'Button Matrix', 2)).toBe('ui__3_screen_a_ButtonMatrix_2');
});

test.each([
  ['btn', [], 'btn_copy'],
  ['btn', ['btn_copy'], 'btn_copy1'],
  ['btn_copy3', [], 'btn_copy'],
  ['btn_copy3', ['btn_copy', 'btn_copy1'], 'btn_copy2'],
])('a copy of %s beside %o is named %s', (name, taken, copy) => {
  expect(copyName(name, new Set(taken))).toBe(copy);
});

test('a variable name has three characters and begins with a letter', () => {
  const names = ['btn', 'b_1', 'ab', '9abc', '_btn', 'my btn'];
  expect(names.filter(isValidVarName)).toEqual(['btn', 'b_1']);
});
