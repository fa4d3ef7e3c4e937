import { styleInsets } from '../lvgl/theme-layout.ts';
import { propsOf } from './props-of.ts';
import type { WidgetNode } from './widget-node.ts';

type Rows = readonly (readonly string[])[];

/** Rows of cells or buttons. Older projects have them as one text. */
export function cellRows(rows: Rows | undefined, olderText: string): Rows {
  return rows?.length ? rows : parseTableCells(olderText);
}

/** Rows of cells or buttons as older projects have them: a row a line, parted by commas. */
export function parseTableCells(text: string): Rows {
  return text.trim() ? text.split('\n').map((row) => row.split(',')) : [];
}

export interface TableGrid {
  readonly rowCount: number;
  readonly colCount: number;
  /** In px, one a column. */
  readonly colWidths: readonly number[];
  readonly rowHeight: number;
}

// A damaged file may ask for billions. LVGL keeps the number of rows in 16 bits.
const mostEmptyRows = 0xffff;
const mostEmptyColumns = 100;

/** The cells fill the table inside the border and padding that it is styled with. */
export function tableGridGeometry(widget: WidgetNode, rows: Rows): TableGrid {
  const { w, h, styleChanges } = widget;
  const props = propsOf(widget, 'lv_table');
  const rowCount = Math.max(1, rows.length || Math.min(mostEmptyRows, props.row_count));
  const colCount = Math.max(1, rows[0]?.length ?? Math.min(mostEmptyColumns, props.col_count));
  const { left, right, top, bottom } = styleInsets(styleChanges, { pad: 0, borderWidth: 0 });
  const innerWidth = Math.max(1, w - left - right);
  const innerHeight = Math.max(1, h - top - bottom);
  const colWidth = Math.max(1, Math.floor(innerWidth / colCount));
  const lastWidth = Math.max(1, innerWidth - colWidth * (colCount - 1));
  return {
    rowCount,
    colCount,
    colWidths: [...Array.from({ length: colCount - 1 }, () => colWidth), lastWidth],
    rowHeight: Math.max(1, Math.floor(innerHeight / rowCount)),
  };
}
