import type { DiffRow } from './line-diff.ts';

/** What is drawn of a comparison: a row, or a button in place of rows that are the same. */
export type DiffDisplayItem =
  | { readonly type: 'row'; readonly row: DiffRow; readonly index: number }
  | { readonly type: 'gap'; readonly gapId: number; readonly hidden: number };

/** Unchanged rows that stay in sight before and after a change. */
export const diffContextRows = 3;

/** A button in place of one or two rows would save no room. */
const longestOpenRun = 2;

/** Where runs of changes begin. */
export function changeStartRows(rows: readonly DiffRow[]): readonly number[] {
  return rows.flatMap(({ kind }, index) =>
    kind !== 'equal' && (index === 0 || rows[index - 1]?.kind === 'equal') ? index : [],
  );
}

/** A gap is known by its first row. */
export function foldUnchangedRows(
  rows: readonly DiffRow[],
  context: number,
  expanded: ReadonlySet<number>,
): readonly DiffDisplayItem[] {
  const isNear = new Uint8Array(rows.length);
  rows.forEach(({ kind }, index) => {
    if (kind !== 'equal') isNear.fill(1, Math.max(0, index - context), index + context + 1);
  });
  const items: DiffDisplayItem[] = [];
  for (let start = 0; start < rows.length;) {
    let end = start + 1;
    while (end < rows.length && isNear[end] === isNear[start]) end++;
    const hidden = end - start;
    if (isNear[start] || hidden <= longestOpenRun || expanded.has(start)) {
      rows
        .slice(start, end)
        .forEach((row, offset) => items.push({ type: 'row', row, index: start + offset }));
    } else items.push({ type: 'gap', gapId: start, hidden });
    start = end;
  }
  return items;
}
