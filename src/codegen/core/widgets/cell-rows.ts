import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { propString } from './widget-props.ts';

type Rows = readonly (readonly string[])[];

/** Rows of buttons or cells. Older projects have them as text: a row a line, parted by commas. */
export function cellRows(widget: WidgetNode, rows: Rows = [], textProperty: string): Rows {
  if (rows.length > 0) return rows;
  const text = propString(widget, textProperty) ?? '';
  return text.trim() ? text.split('\n').map((row) => row.split(',')) : [];
}
