import { styleInsets } from '../lvgl/theme-layout.ts';
import type { WidgetNode } from './widget-node.ts';

type Rows = readonly (readonly string[])[];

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

/** The cells fill the table inside the border and padding that it is styled with. */
export function tableGridGeometry(
  { w, h, styleChanges, properties }: WidgetNode,
  rows: Rows,
): TableGrid {
  const rowCount = rows.length || atLeastOne(properties.row_count, 4);
  const colCount = atLeastOne(rows[0]?.length ?? properties.col_count, 3);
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

function atLeastOne(count: unknown, fallback: number): number {
  return Math.max(1, typeof count === 'number' ? count : fallback);
}
