import { expect, test } from 'vitest';
import { replaceText } from './replace-text.ts';

/** A field whose caret, or selection, stands at the bars. */
function aField(marked: string) {
  const [before = '', selected, after] = marked.split('|');
  const isCaret = after === undefined;
  return {
    value: marked.replaceAll('|', ''),
    selectionStart: before.length,
    selectionEnd: before.length + (isCaret ? 0 : (selected?.length ?? 0)),
    setSelectionRange(start: number, end: number) {
      this.selectionStart = start;
      this.selectionEnd = end;
    },
  };
}

test.each([
  ['a line is added at the end', 'int |a;\n', 'int |a;\nint b;\n'],
  ['a line is added above', 'int a;\nint |b;\n', 'int x;\nint a;\nint |b;\n'],
  ['a line above is gone', 'int a;\nint |b|;\n', 'int |b|;\n'],
  ["the caret's own line is gone", 'a\nlong| line\nb', 'a\n|b'],
  ['a file is opened', '|', '|int a;\n'],
])('the caret stays in its place when %s', (_what, before, after) => {
  const field = aField(before);
  const expected = aField(after);
  replaceText(field, expected.value);
  expect(JSON.stringify(field)).toBe(JSON.stringify(expected));
});
