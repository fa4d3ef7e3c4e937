import { expect, test } from 'vitest';
import { lineRules } from '../../../model/texts/text-lines.ts';
import { dottedLines } from './dotted-lines.ts';

const measures = { rules: lineRules.v8, letterSpace: 0, widthOf: () => 10, naturalWidth: () => 0 };
const breakInto = (height: number) => dottedLines({ height, lineHeight: 16, lineSpace: 4 });

test.each([
  ['a text that has its room', 36, 'one two', ['one ', 'two']],
  ['a text that ends in the first line', 24, 'one two', ['o...']],
  ['a text that ends in the second line', 50, 'a b c d e f g', ['a b ', 'c...']],
  ['a single line, however low', 5, 'one', ['one']],
])('dots end %s', (_, height, text, lines) => {
  expect(breakInto(height)(text, 45, measures)).toEqual(lines);
});

test('a line at the right is cut where the dots would begin if all of it stood there', () => {
  const aligned = { ...measures, textAlign: 'right' };
  expect(breakInto(16)('one\ntwo', 65, aligned)).toEqual(['o...']);
  expect(breakInto(16)('one\ntwo', 65, measures)).toEqual(['one...']);
});
