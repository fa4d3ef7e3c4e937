/*
 * Provides parts for table heads: a text that may be cut, a button for sorting and a box for
 * selecting everything. None of them keeps state; sort order and selection come from the caller,
 * and clicks go back to it.
 */
import { ChevronDown, ChevronsUpDown, ChevronUp } from 'lucide-react';
import type { FileTableProps } from './resource-files.tsx';
import type { SortColumn } from './resource-order.ts';

/** May be longer than its column is wide. */
export function HeaderText({ text }: { readonly text: string }) {
  return (
    <span className="cut" title={text}>
      {text}
    </span>
  );
}

export interface SortHeaderButtonProps extends Pick<FileTableProps, 'sort' | 'onSort'> {
  readonly label: string;
  readonly column: SortColumn;
}

export function SortHeaderButton({ label, column, sort, onSort }: SortHeaderButtonProps) {
  // Undefined unless the table is sorted by this very column, in which case the icon shows both
  // directions.
  const direction = sort?.column === column ? sort.direction : undefined;
  const Icon = direction ? { asc: ChevronUp, desc: ChevronDown }[direction] : ChevronsUpDown;
  return (
    <button
      type="button"
      className="sort-header"
      data-sorted={direction}
      onClick={() => onSort(column)}
    >
      <span className="cut">{label}</span>
      <Icon size={12} />
    </button>
  );
}

export interface SelectAllBoxProps {
  readonly label: string;
  /** What the table shows. */
  readonly keys: readonly string[];
  readonly selected: ReadonlySet<string>;
  readonly onToggleAll: () => void;
}

/** Half-way while some of the rows are selected. */
export function SelectAllBox({ label, keys, selected, onToggleAll }: SelectAllBoxProps) {
  // Counts only keys of this table, as selected may also hold others, such as rows hidden by a
  // filter.
  const count = keys.filter((key) => selected.has(key)).length;
  // An empty table would have 0 of 0 selected, so the count must be above zero for a tick.
  const isAll = count > 0 && count === keys.length;
  return (
    <input
      ref={(box) => {
        // The half-way state exists only as a DOM property, not as an HTML attribute, so it is set
        // on the element. The inline ref is a new function at each render and therefore runs again
        // each time.
        if (box) box.indeterminate = count > 0 && !isAll;
      }}
      type="checkbox"
      aria-label={label}
      checked={isAll}
      onChange={onToggleAll}
    />
  );
}
