import { propsOf } from '../../../model/widgets/props-of.ts';
import { cellRows, tableGridGeometry } from '../../../model/widgets/table-grid.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { escapeCText } from '../c/c-text.ts';
import { toSize } from './whole-numbers.ts';

export function tableContext(widget: WidgetNode, { target }: BuildContext) {
  const { cells, scrollbar_mode: scrollbarMode } = propsOf(widget, 'lv_table');
  const rows = cellRows(widget.tableCells, cells);
  const grid = tableGridGeometry(widget, rows);
  return {
    scrollbarMode: target.lv(`LV_SCROLLBAR_MODE_${scrollbarMode}`),
    ...grid,
    colWidths: grid.colWidths.map((width) => toSize(width)),
    rowHeight: toSize(grid.rowHeight),
    // A longer row would get the table another column.
    cells: rows.flatMap((row, rowIndex) =>
      row.slice(0, grid.colCount).flatMap((cell, col) => {
        const text = escapeCText(cell.trim());
        return text ? [{ row: rowIndex, col, text }] : [];
      }),
    ),
  };
}
