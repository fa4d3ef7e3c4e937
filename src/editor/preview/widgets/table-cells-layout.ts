import type { Box, Size } from '../../../model/geometry/box.ts';
import { type Insets, outsetBox } from '../../../model/geometry/insets.ts';
import type { TableGrid } from '../../../model/widgets/table-grid.ts';

export interface TableLayout extends Size {
  readonly border: number;
  readonly pads: Insets;
  readonly grid: TableGrid;
  /** How far the border of a cell reaches into its neighbours, so that both share it. */
  readonly reach: Insets;
}

export interface TableCell {
  readonly row: number;
  readonly col: number;
  readonly box: Box;
  /** The box with what of its border lies in other cells. */
  readonly painted: Box;
}

/** The rows of larger tables are a pixel or two high, and a damaged file may ask for billions. */
const mostCells = 2000;

export function layoutTableCells(table: TableLayout): readonly TableCell[] {
  const { w, h, border, pads, reach } = table;
  const { rowCount, colWidths, rowHeight } = table.grid;
  const shownRowCount = Math.min(rowCount, Math.ceil(mostCells / colWidths.length));
  return Array.from({ length: shownRowCount }, (_, row) => row).flatMap((row) => {
    const y = pads.top + border + row * rowHeight;
    let right = pads.left + border;
    return colWidths.map((width, col) => {
      const x = right;
      right += width;
      const bottom = y + rowHeight;
      // At the table's own edge a border stays whole.
      const beyond = {
        left: x > pads.left ? reach.left : 0,
        top: y > pads.top ? reach.top : 0,
        right: right < w - pads.right - 1 ? reach.right : 0,
        bottom: bottom < h - pads.bottom - 1 ? reach.bottom : 0,
      };
      const box = { x, y, w: width, h: rowHeight };
      return { row, col, box, painted: outsetBox(box, beyond) };
    });
  });
}
