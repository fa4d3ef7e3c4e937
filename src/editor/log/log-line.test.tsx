/*
 * Draws LogLine to static markup and compares the whole result, once for a line with time, level
 * and a text of two rows, and once for a line without a level.
 */
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { LogLine } from './log-line.tsx';

const drawn = (line: string) => renderToStaticMarkup(<LogLine line={line} />);

test('a line is told apart into its time, its level and its text', () => {
  expect(drawn('[2027-03-02 09:05:03] [WARN] [codegen] two\nrows')).toBe(
    '<li><span class="muted">[2027-03-02 09:05:03] </span><b class="warn">[WARN]</b> [codegen] two\nrows</li>',
  );
});

test('a line of another form stays whole', () => {
  expect(drawn('[note] no level')).toBe('<li class="muted">[note] no level</li>');
});
