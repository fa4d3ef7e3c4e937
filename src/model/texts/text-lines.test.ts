import { expect, test } from 'vitest';
import { lineRules, textLines } from './text-lines.ts';

/** Each letter is 10 px wide. */
const measures = {
  rules: lineRules.v8,
  letterSpace: 0,
  widthOf: (letter: string) => (letter === '\n' ? 0 : 10),
};

test.each([
  ['breaks behind a blank, which needs its room', 'ab cd', 50, ['ab cd']],
  ['breaks behind a blank, which needs its room', 'ab cd ef', 50, ['ab ', 'cd ef']],
  ['breaks behind signs as well', 'home-made,twice', 60, ['home-', 'made,', 'twice']],
  ['breaks a word only when it has the line for itself', 'an endless', 40, ['an ', 'endl', 'ess']],
  ['breaks between Chinese letters', '中文字', 20, ['中文', '字']],
  ['keeps the line feeds of the text', 'a\n\nb', 100, ['a\n', '\n', 'b']],
  ['shows a letter that has no room', 'ab', 5, ['a', 'b']],
])('LVGL %s', (_, text, room, lines) => {
  expect(textLines(text, room, measures)).toEqual(lines);
});

test.each([
  ['keeps a full stop with its sentence', '好。中文', 20, ['好。', '中文']],
  ['breaks between a word and Chinese letters', 'ab中cd', 30, ['ab中', 'cd']],
  ['begins no line with a blank', 'ab cd', 20, ['ab ', 'cd']],
])('LVGL 9 %s', (_, text, room, lines) => {
  expect(textLines(text, room, { ...measures, rules: lineRules.v9 })).toEqual(lines);
});
