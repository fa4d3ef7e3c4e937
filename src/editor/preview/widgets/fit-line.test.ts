import { expect, test } from 'vitest';
import { lineRules } from '../../../model/texts/text-lines.ts';
import { fitLine } from './fit-line.ts';
import { spanLines } from './span-lines.ts';

/** Each letter is 10 px wide in LVGL, and 9 px on the page. */
const measures = {
  rules: lineRules.v8,
  letterSpace: 0,
  widthOf: (letter: string) => (letter === '\n' ? 0 : 10),
  naturalWidth: (text: string) => 9 * text.length,
};

test('letters move apart until a line is as wide as in LVGL', () => {
  expect(fitLine('abcd\n', measures)).toEqual({ width: 40, letterSpacing: 1 });
  expect(fitLine('abcd', { ...measures, letterSpace: 2 })).toEqual({ width: 46, letterSpacing: 3 });
});

test('marks above and below a letter take no room', () => {
  const isMark = (letter: string) => /\p{M}/u.test(letter);
  const thai = {
    ...measures,
    letterSpace: 2,
    widthOf: (letter: string) => (isMark(letter) ? 0 : 10),
    naturalWidth: (text: string) => 9 * [...text].filter((letter) => !isMark(letter)).length,
  };
  expect(fitLine('ที่นี่', thai)).toEqual({ width: 22, letterSpacing: 3 });
});

test('a span goes on behind the one before, but never breaks a word there', () => {
  const spans = ['one ', 'seventeen ', 'two'].map((text) => ({ text, measures }));
  expect(spanLines(spans, 90)).toEqual([
    [{ index: 0, text: 'one ' }],
    [{ index: 1, text: 'seventeen' }],
    [
      { index: 1, text: ' ' },
      { index: 2, text: 'two' },
    ],
  ]);
});
