import type { TreeRow } from './tree-rows.ts';

/** What a key does to the rows. */
interface TreeStep {
  readonly selected?: TreeRow;
  readonly toggled?: TreeRow;
  readonly renamed?: TreeRow;
}

/** `index` is the selected row; -1 while that is out of sight. */
export const treeKeys: Readonly<
  Record<string, (rows: readonly TreeRow[], index: number) => TreeStep>
> = {
  ArrowDown: (rows, index) => ({ selected: rows[index + 1] }),
  ArrowUp: (rows, index) => ({ selected: rows[index - 1] }),
  ArrowRight(rows, index) {
    const row = rows[index];
    if (row?.isExpanded) return { selected: rows[index + 1] };
    return row?.hasRowsBelow ? { toggled: row } : {};
  },
  ArrowLeft(rows, index) {
    const row = rows[index];
    if (!row || row.isExpanded) return { toggled: row };
    const above = rows.slice(0, index);
    return { selected: above.findLast(({ branches }) => branches.length < row.branches.length) };
  },
  F2: (rows, index) => ({ renamed: rows[index] }),
};
