import { tableGridGeometry } from '../../../model/widgets/table-grid.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { escapeCText } from '../c/c-text.ts';
import { enumConstant } from '../c/enum-constant.ts';
import { cellRows } from './cell-rows.ts';

export function tableContext(widget: WidgetNode, build: BuildContext) {
  const rows = cellRows(widget, widget.tableCells, 'cells');
  const grid = tableGridGeometry(widget, rows);
  return {
    scrollbarMode: enumConstant('scrollbarMode', widget.properties.scrollbar_mode, build),
    ...grid,
    // A longer row would get the table another column.
    cells: rows.flatMap((row, rowIndex) =>
      row.slice(0, grid.colCount).flatMap((cell, col) => {
        const text = escapeCText(cell.trim());
        return text ? [{ row: rowIndex, col, text }] : [];
      }),
    ),
  };
}
