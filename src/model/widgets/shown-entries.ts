import type { WidgetNode } from './widget-node.ts';

// A widget without a list has the one of an older project, which is a text, or the default.

type Rows = readonly (readonly string[])[];

const defaultOptions: readonly string[] = ['list1', 'list2', 'list3'];
export const defaultButtonMatrixMap: Rows = [['Btn1', 'Btn2', 'Btn3']];
const emptyTable: Rows = [
  ['', ''],
  ['', ''],
];

/** Of a dropdown or a roller. */
export function shownOptions(widget: WidgetNode): readonly string[] {
  const { type, dropdownOptions, rollerOptions, properties } = widget;
  const options = type === 'lv_roller' ? rollerOptions : dropdownOptions;
  return firstFilled(options, linesOf(properties.options)) ?? defaultOptions;
}

export function shownButtonRows({ btnMatrixMap, properties }: WidgetNode): Rows {
  return firstFilled(btnMatrixMap, parseButtonMatrixText(properties.map)) ?? defaultButtonMatrixMap;
}

/** In rows of one length. */
export function shownCells({ tableCells, properties }: WidgetNode): Rows {
  return padTableRows(firstFilled(tableCells, parseTableCells(properties.cells)) ?? emptyTable);
}

function parseButtonMatrixText(text: unknown): Rows {
  const rows = parseTableCells(text).map((row) => row.map((button) => button.trim()));
  return rows.map((row) => row.filter((button) => button)).filter((row) => row.length > 0);
}

function parseTableCells(text: unknown): Rows {
  return linesOf(text).map((row) => row.split(','));
}

function padTableRows(rows: Rows): Rows {
  const columnCount = Math.max(1, ...rows.map((row) => row.length));
  return rows.map((row) => Array.from({ length: columnCount }, (_, column) => row[column] ?? ''));
}

function linesOf(text: unknown): readonly string[] {
  return typeof text === 'string' && text.trim() ? text.split('\n') : [];
}

function firstFilled<Entry>(
  ...lists: readonly (readonly Entry[] | undefined)[]
): readonly Entry[] | undefined {
  return lists.find((list) => list?.length);
}
