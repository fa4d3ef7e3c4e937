import { useVirtualizer } from '@tanstack/react-virtual';
import {
  type CSSProperties,
  type MouseEvent,
  type ReactNode,
  useCallback,
  useEffect,
  useEffectEvent,
  useRef,
} from 'react';
import { EmptyState } from './empty-state.tsx';
import type { ColumnWidths } from './use-column-widths.ts';
import './data-table.css';

export interface TableColumn {
  readonly key: string;
  readonly header?: ReactNode;
  /** Pixels, or a share of the room such as "2fr", until the user resizes the column. */
  readonly width: number | `${number}fr`;
  readonly isResizable?: boolean;
  /** Takes the room that is left. */
  readonly isFilling?: boolean;
  /** Stays in view, this far from the left edge, when the table is scrolled sideways. */
  readonly stickyAt?: number;
}

export interface TableRow {
  readonly key: string | number;
  /** One for each column. */
  readonly cells: readonly ReactNode[];
  readonly isSelected?: boolean;
  /** A click beside the controls of the row. */
  readonly onClick?: (event: MouseEvent) => void;
}

export interface DataTableProps {
  readonly label: string;
  readonly columns: readonly TableColumn[];
  readonly widths: ColumnWidths;
  readonly rowCount: number;
  readonly rowAt: (index: number) => TableRow | undefined;
  /** The height of a row that has no more than it needs. */
  readonly rowHeight?: number;
  /** Some rows need more than one line. */
  readonly hasTallRows?: boolean;
  /** What the rows were searched for. Those of another search start at the top. */
  readonly search: string;
  /** Is brought into view and lights up. */
  readonly markedRow?: number;
  /** Stands in place of the table, or of its rows, while there are none. */
  readonly emptyText: string;
  /** A button that ends the emptiness, where no other one says so in words. */
  readonly emptyAction?: ReactNode;
  /** The header has buttons that are needed without rows as well. */
  readonly keepsHeader?: boolean;
}

const lineHeight = 30;

/** However many rows there are, only those in sight are on the page. */
export function DataTable({
  label,
  columns,
  widths,
  rowCount,
  rowAt,
  rowHeight = lineHeight,
  hasTallRows = false,
  search,
  markedRow = -1,
  emptyText,
  emptyAction,
  keepsHeader = false,
}: DataTableProps) {
  const view = useRef<HTMLDivElement>(null);
  // The virtualizer asks for every key when it gets another function, so scrolling must not make one.
  const keyOf = useCallback((index: number) => rowAt(index)?.key ?? index, [rowAt]);
  // eslint-disable-next-line react-hooks/incompatible-library -- no compiler memoizes this page
  const rows = useVirtualizer({
    count: rowCount,
    getScrollElement: () => view.current,
    estimateSize: () => rowHeight,
    getItemKey: keyOf,
    scrollMargin: lineHeight,
    scrollPaddingStart: lineHeight,
    overscan: 3,
  });
  useEffect(() => {
    if (view.current) view.current.scrollTop = 0;
  }, [search]);
  const showMarked = useEffectEvent(() => {
    if (markedRow < 0) return;
    const [first] = rows.getVirtualIndexes();
    // On a long way, or with rows of unknown height, there would be nothing to see.
    const isNear = !hasTallRows && Math.abs(markedRow - (first ?? 0)) < 50;
    rows.scrollToIndex(markedRow, { align: 'center', behavior: isNear ? 'smooth' : 'auto' });
  });
  useEffect(() => showMarked(), [markedRow]);

  const emptyState = <EmptyState text={emptyText}>{emptyAction}</EmptyState>;
  if (rowCount === 0 && !keepsHeader) {
    return (
      <div ref={view} className="data-table-view">
        {emptyState}
      </div>
    );
  }
  const line = (cells: readonly ReactNode[], role: 'columnheader' | 'cell') =>
    columns.map((column, index) => (
      <Cell key={column.key} role={cells[index] ? role : 'cell'} column={column} widths={widths}>
        {cells[index]}
      </Cell>
    ));
  return (
    <div ref={view} className="data-table-view">
      <div
        role="table"
        aria-label={label}
        aria-rowcount={rowCount + 1}
        className="data-table"
        style={{ '--columns': tracks(columns, widths) } as CSSProperties}
      >
        <div role="rowgroup" className="data-table-header">
          <div role="row">
            {line(
              columns.map(({ header }) => header),
              'columnheader',
            )}
          </div>
        </div>
        <div role="rowgroup" className="data-table-rows" style={{ height: rows.getTotalSize() }}>
          {rows.getVirtualItems().map(({ index, key, start }) => (
            <div
              key={key}
              ref={hasTallRows ? rows.measureElement : undefined}
              data-index={index}
              role="row"
              aria-rowindex={index + 2}
              data-marked={index === markedRow || undefined}
              data-selected={rowAt(index)?.isSelected || undefined}
              onClick={(event) => isBesideControls(event) && rowAt(index)?.onClick?.(event)}
              style={{ top: start - lineHeight }}
            >
              {line(rowAt(index)?.cells ?? [], 'cell')}
            </div>
          ))}
        </div>
      </div>
      {rowCount === 0 && emptyState}
    </div>
  );
}

const isBesideControls = ({ target, currentTarget }: MouseEvent): boolean =>
  target instanceof Element &&
  // Not in the open list of a select either.
  currentTarget.contains(target) &&
  !target.closest('button, input, label, .column-grip');

interface CellProps {
  readonly role: 'columnheader' | 'cell';
  readonly column: TableColumn;
  readonly widths: ColumnWidths;
  readonly children: ReactNode;
}

function Cell({ role, column, widths, children }: CellProps) {
  const { key, isResizable = false, stickyAt } = column;
  return (
    <div
      role={role}
      data-column={isResizable ? key : undefined}
      style={stickyAt === undefined ? undefined : { position: 'sticky', left: stickyAt, zIndex: 1 }}
    >
      {children}
      {isResizable && (
        <span
          className="column-grip"
          onPointerDown={(press) => widths.startResize(key, press)}
          onClick={(event) => event.stopPropagation()}
        />
      )}
    </div>
  );
}

function tracks(columns: readonly TableColumn[], { widthOf }: ColumnWidths): string {
  return columns
    .map(({ key, width, isFilling }) => {
      const track = widthOf(key) ?? width;
      if (typeof track === 'string') return `minmax(0, ${track})`;
      return isFilling ? `minmax(${track}px, 1fr)` : `${track}px`;
    })
    .join(' ');
}
