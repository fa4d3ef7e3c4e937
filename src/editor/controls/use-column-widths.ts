import { type PointerEvent, useState } from 'react';
import { followPress } from './follow-press.ts';

export interface ColumnWidths {
  /** Pixels; nothing before the user has resized a column. */
  readonly widthOf: (column: string) => number | undefined;
  /** For a press on the grip in one of the column's cells. */
  readonly startResize: (column: string, press: PointerEvent) => void;
}

/** The widths that the user gives the columns of a table, or of several that look alike. */
export function useColumnWidths(leastWidth: number): ColumnWidths {
  const [widths, setWidths] = useState<ReadonlyMap<string, number>>(new Map());
  return {
    widthOf: (column) => widths.get(column),
    startResize(column, press) {
      if (press.button !== 0) return;
      // Columns that share the free room would move along.
      const present = measureColumns(press.currentTarget);
      const start = present.get(column) ?? leastWidth;
      followPress(press, press.currentTarget, {
        move: ({ dx }) => setWidths(new Map(present).set(column, Math.max(leastWidth, start + dx))),
      });
    },
  };
}

function measureColumns(grip: Element): ReadonlyMap<string, number> {
  const cells = grip.closest('[role=row]')?.querySelectorAll<HTMLElement>('[data-column]') ?? [];
  return new Map(
    Array.from(cells, (cell) => [cell.dataset.column ?? '', cell.getBoundingClientRect().width]),
  );
}
