import { styleInsets } from '../../../model/lvgl/theme-layout.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { escapeCText } from '../c/c-text.ts';
import { enumConstant } from '../c/enum-constant.ts';
import { cellRows } from './cell-rows.ts';
import { propNumber } from './widget-props.ts';

export function tableContext(widget: WidgetNode, build: BuildContext) {
  const rows = cellRows(widget, widget.tableCells, 'cells');
  const rowCount = rows.length || Math.max(1, propNumber(widget, 'row_count') ?? 4);
  const colCount = Math.max(1, rows[0]?.length ?? propNumber(widget, 'col_count') ?? 3);
  return {
    scrollbarMode: enumConstant('scrollbarMode', widget.properties.scrollbar_mode, build),
    rowCount,
    colCount,
    ...cellSizes(widget, rowCount, colCount),
    // A longer row would get the table another column.
    cells: rows.flatMap((row, rowIndex) =>
      row.slice(0, colCount).flatMap((cell, col) => {
        const text = escapeCText(cell.trim());
        return text ? [{ row: rowIndex, col, text }] : [];
      }),
    ),
  };
}

/** The cells fill the table inside the border and padding that it is styled with. */
function cellSizes({ w, h, styleChanges }: WidgetNode, rowCount: number, colCount: number) {
  const { left, right, top, bottom } = styleInsets(styleChanges, { pad: 0, borderWidth: 0 });
  const innerWidth = Math.max(1, w - left - right);
  const innerHeight = Math.max(1, h - top - bottom);
  const colWidth = Math.max(1, Math.floor(innerWidth / colCount));
  const lastWidth = Math.max(1, innerWidth - colWidth * (colCount - 1));
  return {
    colWidths: [...Array.from({ length: colCount - 1 }, () => colWidth), lastWidth],
    rowHeight: Math.max(1, Math.floor(innerHeight / rowCount)),
  };
}
