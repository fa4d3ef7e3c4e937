/*
 * Checks the line diff through a short notation for its rows, and then what the display makes of
 * those rows: where changes start and which equal stretches are folded. Expected values list whole
 * rows in order, so they fix the pairing of deleted with inserted lines as well as the numbering
 * on both sides.
 */
import { expect, test } from 'vitest';
import { changeStartRows, diffContextRows, foldUnchangedRows } from './diff-display.ts';
import { changedSpans, diffLines, lineChangeCounts } from './line-diff.ts';

/** "3|1 C" for an equal line, "-1 A" for a deleted and "+2 B" for an inserted one. */
const rowsOf = (oldText: string, newText: string) =>
  diffLines(oldText, newText).map((row) => {
    const { kind, left, right } = row;
    if (kind === 'equal') return `${left?.no}|${right?.no} ${left?.text}`;
    // Only a 'replace' row has spans. For other kinds both names are undefined, and the default of
    // `markedText` then marks nothing.
    const [removed, added] = changedSpans(row);
    return [
      ...(left ? [`-${left.no} ${markedText(left.text, removed)}`] : []),
      ...(right ? [`+${right.no} ${markedText(right.text, added)}`] : []),
    ].join(' ');
  });

/**
 * An empty span gets no brackets: from `ab` to `abc` the old side has [2, 2] and stays bare, the
 * new side has [2, 3] and becomes `ab[c]`.
 */
const markedText = (text: string, [start, end] = [0, 0] as readonly [number, number]) =>
  end > start ? `${text.slice(0, start)}[${text.slice(start, end)}]${text.slice(end)}` : text;

const lines = (count: number, text = 'line') =>
  Array.from({ length: count }, (_, index) => `${text} ${index}\n`).join('');

test.each([
  ['nothing', '', '', []],
  ['line breaks of another kind', 'a\r\nb\rc', 'a\nb\nc\n', ['1|1 a', '2|2 b', '3|3 c']],
  ['a new file', '', '\nb\n', ['+1 ', '+2 b']],
  ['a number in a line', 'int a = 1;', 'int a = 2;', ['-1 int a = [1]; +1 int a = [2];']],
  ['an added letter', 'ab', 'abc', ['-1 ab +1 ab[c]']],
  ['two swapped lines', 'x\ny', 'y\nx', ['-1 x', '2|1 y', '+2 x']],
  [
    'several changes',
    'A\nB\nC\nA\nB\nB\nA',
    'C\nB\nA\nB\nA\nC',
    ['-1 A', '-2 B', '3|1 C', '+2 B', '4|3 A', '5|4 B', '-6 B', '7|5 A', '+6 C'],
  ],
])('%s', (_title, oldText, newText, rows) => {
  expect(rowsOf(oldText, newText)).toEqual(rows);
});

test('texts that share next to nothing are set side by side', () => {
  // After the common first and last line, 800 and 801 lines without a partner remain. Those 1601
  // exceed the 1500 steps allowed, so nothing is matched and the lines pair up in order: 1 equal,
  // 800 replaced, 1 inserted, 1 equal.
  const rows = diffLines(`a\n${lines(800, 'old')}z`, `a\n${lines(801, 'new')}z`);
  expect(rows).toHaveLength(803);
  expect(rows[1]).toMatchObject({ kind: 'replace', left: { no: 2 }, right: { no: 2 } });
  expect(rows[801]).toEqual({ kind: 'insert', right: { no: 802, text: 'new 800' } });
});

test('a moved line counts as no change', () => {
  // `x` and one `y` find a partner wherever they stand, which leaves one `y` removed and two `z`
  // added.
  expect(lineChangeCounts('x\ny\ny', 'y\nx\nz\nz')).toEqual({ added: 2, removed: 1 });
});

test('long stretches without a change are folded, until one is opened', () => {
  const text = lines(21);
  const rows = diffLines(text, text.replace('line 10\n', 'changed\n'));
  expect(changeStartRows(rows)).toEqual([10]);
  const shown = (expanded: readonly number[]) =>
    foldUnchangedRows(rows, diffContextRows, new Set(expanded)).map((item) =>
      item.type === 'gap' ? `${item.hidden} from ${item.gapId}` : item.index,
    );
  // Three rows on each side of row 10 stay visible. A gap is named by its first hidden row, and
  // that number opens it.
  expect(shown([])).toEqual(['7 from 0', 7, 8, 9, 10, 11, 12, 13, '7 from 14']);
  expect(shown([0, 14])).toHaveLength(21);
  // Without any change, two rows are still listed one by one.
  const same = diffLines(lines(2), lines(2));
  expect(foldUnchangedRows(same, diffContextRows, new Set())).toHaveLength(2);
});
