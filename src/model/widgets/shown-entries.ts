import { buttonRowsOrDefault } from './button-rows.ts';
import { defaultOptions } from './new-widget-lists.ts';
import { propsOf } from './props-of.ts';
import { cellRows, parseTableCells } from './table-grid.ts';
import type { WidgetNode } from './widget-node.ts';

// A widget without a list has the one of an older project, which is a text, or the default.

type Rows = readonly (readonly string[])[];

const emptyTable: Rows = [
  ['', ''],
  ['', ''],
];

/** The options of a dropdown or a roller. */
export function shownOptions(widget: WidgetNode): readonly string[] {
  const isRoller = widget.type === 'lv_roller';
  const options = isRoller ? widget.rollerOptions : widget.dropdownOptions;
  if (options?.length) return options;
  const { options: olderText } = propsOf(widget, isRoller ? 'lv_roller' : 'lv_dropdown');
  return olderText.trim() ? olderText.split('\n') : defaultOptions;
}

export function shownButtonRows(widget: WidgetNode): Rows {
  const { btnMatrixMap } = widget;
  if (btnMatrixMap?.length) return btnMatrixMap;
  return buttonRowsOrDefault(parseTableCells(propsOf(widget, 'lv_btnmatrix').map));
}

/** The widget with a list of its buttons, if it is a matrix. Those of a new one can be bound, too. */
export function withButtonRows(widget: WidgetNode): WidgetNode {
  return widget.type === 'lv_btnmatrix'
    ? { ...widget, btnMatrixMap: shownButtonRows(widget) }
    : widget;
}

/** The cells of a table, in rows of one length. */
export function shownCells(widget: WidgetNode): Rows {
  const rows = cellRows(widget.tableCells, propsOf(widget, 'lv_table').cells);
  return padTableRows(rows.length > 0 ? rows : emptyTable);
}

function padTableRows(rows: Rows): Rows {
  const columnCount = Math.max(1, ...rows.map((row) => row.length));
  return rows.map((row) => Array.from({ length: columnCount }, (_, column) => row[column] ?? ''));
}
